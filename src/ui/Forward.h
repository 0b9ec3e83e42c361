/*
 * Declares UI classes by name only, enough for pointers and references; using their members needs
 * the full headers.
 */
#pragma once
class BaseButton; class BaseButtonSimple; class BaseRenderableItem; class BaseWindow; class ButtonSimpleWithLabel; class FadeGroup; class HintBaseView;
class Icon; class ImageLoader; class RichLabel; class TextField; class UIComponent; class UIContainer; class WindowBaseModel; class WindowFrame;
class IHintTarget; class IHintView; class IRenderableItem;
