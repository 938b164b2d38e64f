import { EPortalContainerConstantName } from '../portal/EPortalContainerConstantName'

const { FULL_WINDOW_OVERLAY_PORTAL, HARDWARE_UI_STATE_DIALOG, APP_STATE_LOCK_CONTAINER_OVERLAY } =
  EPortalContainerConstantName

/** What lies over what in the window, and the portal for overlays that are opened from within each layer. */
export const windowLayers = {
  pages: { level: 0, portal: FULL_WINDOW_OVERLAY_PORTAL },
  overlays: { level: 1, portal: FULL_WINDOW_OVERLAY_PORTAL },
  hardware: { level: 2, portal: HARDWARE_UI_STATE_DIALOG },
  toasts: { level: 3, portal: FULL_WINDOW_OVERLAY_PORTAL },
  // Above the toasts too: they may tell of what is locked away, and lead there.
  lock: { level: 4, portal: APP_STATE_LOCK_CONTAINER_OVERLAY },
} as const

export type WindowLayerName = keyof typeof windowLayers
