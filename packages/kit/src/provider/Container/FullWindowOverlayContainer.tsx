import { OverlayContainer, Portal, ShowToastProvider, Toaster } from '@components/index'

/** The places of what is opened over the pages. */
export const FullWindowOverlayContainer = () => (
  <>
    <OverlayContainer>
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </OverlayContainer>
    <ShowToastProvider />
    <Toaster />
  </>
)
