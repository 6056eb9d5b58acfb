package lumora

import android.content.Context
import android.text.InputType
import android.view.ViewGroup.LayoutParams
import com.facebook.react.ReactPackage
import com.facebook.react.ViewManagerOnDemandReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ThemedReactContext
import com.facebook.react.uimanager.ViewManager
import com.facebook.react.views.textinput.ReactEditText
import com.facebook.react.views.textinput.ReactTextInputManager

/**
 * Lets a swipe that begins on a text field move the page, also if the text stands at the right.
 * React Native does so itself from version 0.89 on. It takes each view from the first package that
 * has it, so this one must come before its own.
 */
class TextFields : ReactPackage, ViewManagerOnDemandReactPackage {
  override fun createViewManagers(reactContext: ReactApplicationContext) =
      emptyList<ViewManager<*, *>>()

  override fun getViewManagerNames(reactContext: ReactApplicationContext) =
      listOf(ReactTextInputManager.REACT_CLASS)

  override fun createViewManager(
      reactContext: ReactApplicationContext,
      viewManagerName: String,
  ): ViewManager<*, *>? =
      if (viewManagerName == ReactTextInputManager.REACT_CLASS) TextFieldManager() else null
}

private class TextFieldManager : ReactTextInputManager() {
  /** Prepares the field as React Native does. */
  override fun createViewInstance(context: ThemedReactContext): ReactEditText {
    val field = TextField(context)
    field.inputType = field.inputType and InputType.TYPE_TEXT_FLAG_MULTI_LINE.inv()
    field.returnKeyType = "done"
    field.layoutParams = LayoutParams(LayoutParams.WRAP_CONTENT, LayoutParams.WRAP_CONTENT)
    return field
  }
}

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
