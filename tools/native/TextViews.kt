package lumora

import android.content.Context
import android.graphics.Color
import android.text.InputType
import android.text.TextUtils
import android.view.ViewGroup.LayoutParams
import com.facebook.react.ReactPackage
import com.facebook.react.ViewManagerOnDemandReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.PixelUtil
import com.facebook.react.uimanager.ThemedReactContext
import com.facebook.react.uimanager.ViewDefaults
import com.facebook.react.uimanager.ViewManager
import com.facebook.react.uimanager.annotations.ReactProp
import com.facebook.react.views.text.ReactTextView
import com.facebook.react.views.text.ReactTextViewManager
import com.facebook.react.views.textinput.ReactEditText
import com.facebook.react.views.textinput.ReactTextInputManager

/**
 * Texts and text fields that do what React Native's own leave out. It takes each view from the
 * first package that has it, so this one must come before its own.
 */
class TextViews : ReactPackage, ViewManagerOnDemandReactPackage {
  private val managers =
      mapOf(
          ReactTextViewManager.REACT_CLASS to ::TextManager,
          ReactTextInputManager.REACT_CLASS to ::TextFieldManager,
      )

  override fun createViewManagers(reactContext: ReactApplicationContext) =
      emptyList<ViewManager<*, *>>()

  override fun getViewManagerNames(reactContext: ReactApplicationContext) = managers.keys

  override fun createViewManager(
      reactContext: ReactApplicationContext,
      viewManagerName: String,
  ): ViewManager<*, *>? = managers[viewManagerName]?.invoke()
}

/** The share of its size to which a text may shrink, as in browsers (`FitText.web.tsx`). */
private const val USUAL_SCALE = 0.5f

class TextManager : ReactTextViewManager() {
  override fun createViewInstance(context: ThemedReactContext): ReactTextView = Text(context)

  /** React Native knows this property on iPhones only. */
  @ReactProp(name = "minimumFontScale", defaultFloat = USUAL_SCALE)
  fun setMinimumFontScale(view: ReactTextView, scale: Float) {
    (view as Text).minimumFontScale = scale
  }
}

private class Text(context: Context) : ReactTextView(context) {
  var minimumFontScale = USUAL_SCALE
  private var fontSize = ViewDefaults.FONT_SIZE_SP

  init {
    // The tail of a last ر or و reaches out of the text's box. Android cuts it off there, unless the
    // text has a shadow at that side: so it is told of one, which is never drawn.
    setShadowLayer(0.01f, -PixelUtil.toPixelFromDIP(8f), 0f, Color.TRANSPARENT)
    paint.clearShadowLayer()
  }

  /** React Native would cut off the tail once more. */
  override fun setOverflow(overflow: String?) = Unit

  override fun setFontSize(fontSize: Float) {
    super.setFontSize(fontSize)
    this.fontSize = fontSize
  }

  /** React Native calls it for each new text, without a size. */
  override fun setMinimumFontSize(minimumFontSize: Float) =
      super.setMinimumFontSize(PixelUtil.toPixelFromDIP(fontSize * minimumFontScale))

  /** A text that does not fit at its smallest size ends with "…", too. */
  override fun updateView() {
    super.updateView()
    if (maxLines < Int.MAX_VALUE) ellipsize = TextUtils.TruncateAt.END
  }
}

class TextFieldManager : ReactTextInputManager() {
  /**
   * React Native would select the text a second time when the focused field moves, and the next
   * letter would then replace all that was typed.
   */
  @ReactProp(name = "selectTextOnFocus")
  fun setSelectAllOnFocus(view: ReactEditText, selectAll: Boolean) =
      view.setSelectAllOnFocus(selectAll)

  /** Prepares the field as React Native does. */
  override fun createViewInstance(context: ThemedReactContext): ReactEditText {
    val field = TextField(context)
    field.inputType = field.inputType and InputType.TYPE_TEXT_FLAG_MULTI_LINE.inv()
    field.returnKeyType = "done"
    field.layoutParams = LayoutParams(LayoutParams.WRAP_CONTENT, LayoutParams.WRAP_CONTENT)
    return field
  }
}

/**
 * Lets a swipe that begins on it move the page, also if its text stands at the right. React Native
 * does so itself from version 0.89 on.
 */
private class TextField(context: Context) : ReactEditText(context) {
  /**
   * For a field of one line whose text does not stand at the left, Android says yes even if all of
   * the text is in sight, and React Native then keeps the swipe from the page.
   */
  override fun canScrollHorizontally(direction: Int): Boolean {
    val space = width - compoundPaddingLeft - compoundPaddingRight
    // Android may ask before the text has been laid out.
    val textWidth = layout?.getLineWidth(0) ?: 0f
    return super.canScrollHorizontally(direction) && textWidth > space
  }
}
