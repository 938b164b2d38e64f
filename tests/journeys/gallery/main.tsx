/*
 * Shows the component gallery on a page of its own, with story and theme taken from the address.
 * One provider surrounds the pages, overlays and toasts, so they share theme and language.
 */
import { AppRegistry } from 'react-native'
import { useIntl } from 'react-intl'
import {
  ConfigProvider,
  OverlayContainer,
  Portal,
  ShowToastProvider,
  SizableText,
  Toaster,
  WindowLayer,
  type HyperlinkTextProps,
} from '@components/index'
import { Gallery } from '@components/gallery/Gallery'

/** `?only=Dialogs&theme=dark` shows one story in one theme. */
const request = new URLSearchParams(location.search)
const only = request.get('only') ?? undefined
/**
 * Anything but `dark`, or nothing at all, gives the light theme.
 */
const theme = request.get('theme') === 'dark' ? 'dark' : 'light'

function HyperlinkText({ translationId, defaultMessage, ...props }: HyperlinkTextProps) {
  const { messages } = useIntl()
  // Only a plain string is shown. A missing id, an unknown one or a message in another form falls
  // back to the default.
  const known = translationId && messages[translationId]
  return <SizableText {...props}>{typeof known === 'string' ? known : defaultMessage}</SizableText>
}

const Page = () => (
  <ConfigProvider theme={theme} locale="en" HyperlinkText={HyperlinkText}>
    <WindowLayer name="pages">
      <Gallery only={only} theme={request.has('theme') ? theme : undefined} />
    </WindowLayer>
    <OverlayContainer>
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </OverlayContainer>
    <ShowToastProvider />
    <Toaster />
  </ConfigProvider>
)

// The name has to be registered before it can be run.
AppRegistry.registerComponent('gallery', () => Page)
AppRegistry.runApplication('gallery', { rootTag: document.getElementById('root') })
