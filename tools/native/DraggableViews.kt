package lumora

import android.content.Context
import android.view.MotionEvent
import com.facebook.react.R
import com.facebook.react.ReactPackage
import com.facebook.react.ViewManagerOnDemandReactPackage
import com.facebook.react.bridge.ReactApplicationContext
import com.facebook.react.uimanager.ThemedReactContext
import com.facebook.react.uimanager.ViewManager
import com.facebook.react.views.view.ReactViewGroup
import com.facebook.react.views.view.ReactViewManager

/**
 * Keeps the page from scrolling while a finger drags a card. The app's script asks for that, too,
 * but on slow phones the page has taken the finger by then. Must come before React Native's own
 * package, like `TextViews`.
 */
class DraggableViews : ReactPackage, ViewManagerOnDemandReactPackage {
  override fun createViewManagers(reactContext: ReactApplicationContext) =
      emptyList<ViewManager<*, *>>()

  override fun getViewManagerNames(reactContext: ReactApplicationContext) =
      setOf(ReactViewManager.REACT_CLASS)

  override fun createViewManager(
      reactContext: ReactApplicationContext,
      viewManagerName: String,
  ): ViewManager<*, *>? =
      if (viewManagerName == ReactViewManager.REACT_CLASS) DraggableViewManager() else null
}

class DraggableViewManager : ReactViewManager() {
  override fun createViewInstance(context: ThemedReactContext): ReactViewGroup =
      DraggableView(context)
}

/** Any view of the app. A finger can drag it if its `nativeID` says so: see `activation.ts`. */
private class DraggableView(context: Context) : ReactViewGroup(context) {
  /** Android asks this first when a finger touches the view or something in it. */
  override fun onInterceptTouchEvent(event: MotionEvent): Boolean {
    val isTouched = event.actionMasked == MotionEvent.ACTION_DOWN
    if (isTouched && getTag(R.id.view_tag_native_id) == "draggable") {
      parent.requestDisallowInterceptTouchEvent(true)
    }
    return super.onInterceptTouchEvent(event)
  }
}
