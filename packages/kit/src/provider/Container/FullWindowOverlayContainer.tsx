/*
 * Holds the hosts into which spotlights, hardware dialogs and toasts are rendered from other
 * places in the app. The hardware dialogs have a window layer to themselves, apart from the other
 * two portals.
 */
import { OverlayContainer, Portal, ShowToastProvider, Toaster, WindowLayer } from '@components/index'

import { DevOverlayWindowContainer } from './developer/DevOverlayWindowContainer'

/**
 * A portal finds its container by name, so both sides have to use these constants.
 */
const { SPOTLIGHT_OVERLAY_PORTAL, FULL_WINDOW_OVERLAY_PORTAL, HARDWARE_UI_STATE_DIALOG } = Portal.Constant

/** The places of what is opened over the pages. */
export const FullWindowOverlayContainer = () => (
  <>
    <OverlayContainer>
      <Portal.Container name={SPOTLIGHT_OVERLAY_PORTAL} />
      <Portal.Container name={FULL_WINDOW_OVERLAY_PORTAL} />
    </OverlayContainer>
    <WindowLayer name="hardware">
      <Portal.Container name={HARDWARE_UI_STATE_DIALOG} />
    </WindowLayer>
    <ShowToastProvider />
    <DevOverlayWindowContainer />
    <Toaster />
  </>
)
