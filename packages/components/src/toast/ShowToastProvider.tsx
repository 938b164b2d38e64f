import { WindowLayer } from '../overlay/WindowLayer'
import { Portal } from '../portal/Portal'

/** The place of the toasts with contents of their own. */
export const ShowToastProvider = () => (
  <WindowLayer name="toasts" aria-live="polite">
    <Portal.Container name={Portal.Constant.TOASTER_OVERLAY_PORTAL} />
  </WindowLayer>
)
