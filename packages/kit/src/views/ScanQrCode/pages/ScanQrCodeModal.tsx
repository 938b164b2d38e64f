/*
 * Runs the scan page. Texts from the camera, from a chosen picture and from the developer input
 * all end in `handle`, which passes them to the route's `callback` one at a time. The callback's
 * answer decides whether the page closes or waits for the next part of a code in several parts. In
 * the wallet scene the page offers to read from a window, where the platform can, and otherwise to
 * choose a picture.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { platform } from '@platform/index'
import type { CameraSource } from '@platform/ports/camera'
import { Button, Page, ScanProgress, Toast, useDeferredPromise, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { OffAppState } from '@kit/provider/lock/OffAppState'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { EScanQrCodeModalPages, ScanQrCodeParamList } from '@shared/routes'
import { DebugInput } from '../components/DebugInput'
import { ScanCamera } from '../components/ScanCamera'
import { ScanQrCodeModalFooter } from '../components/ScanQrCodeModalFooter'

const { readQrCode: log } = defaultLogger.scanQrCode

export default function ScanQrCodeModal() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { params } = useAppRoute<ScanQrCodeParamList, EScanQrCodeModalPages.ScanQrCodeStack>()
  const { callback, qrWalletScene = false, showUlvoTutorial = false } = params
  const [progress, setProgress] = useState<number>()
  const [source, setSource] = useState<CameraSource>('camera')
  const [isPicking, setIsPicking] = useState(false)
  const closed = useDeferredPromise<void>()
  const lastText = useRef('')
  // Refs and not state: the camera may report a code before the next render, and `handle` has to
  // see the change at once.
  const isBusy = useRef(false)

  // Handed to the callback, which can wait here until the page has really closed before it opens
  // something else.
  const popNavigation = async () => {
    navigation.popStack()
    await closed.promise
  }
  const handle = async (text: string) => {
    // The camera sees the same code many times.
    if (isBusy.current || text === lastText.current) return
    lastText.current = text
    isBusy.current = true
    const isTaken = await tryWithToast(async () => {
      const answer = await callback({ value: text, popNavigation })
      setProgress(answer.progress)
      // No progress, or 1 and above, means finished. After 0.4 this turns false, the page stays
      // open and the next different text is taken. After 1 it stays true, so that no further code
      // is handled while the page closes.
      isBusy.current = answer.progress === undefined || answer.progress >= 1
      if (!isBusy.current) return
      log.readFromCamera({ length: text.length })
      navigation.popStack()
    })
    // A text that failed is forgotten, so that the same code can be tried again without another
    // one in between.
    if (isTaken) return
    isBusy.current = false
    lastText.current = ''
  }
  // Without a picture this ends quietly, and a picture without a code gets a toast. `finally` ends
  // the loading state in these cases too, and when reading throws.
  const pick = async () => {
    setIsPicking(true)
    try {
      const picture = await platform.photos.pick()
      if (!picture) return
      const text = await platform.camera.readPicture(new Blob([picture]))
      log.readFromLibrary({ size: picture.length }, { isFound: text !== undefined })
      if (text) await handle(text)
      else Toast.error({ title: formatMessage({ id: ETranslations.scan_no_code_in_picture }) })
    } finally {
      setIsPicking(false)
    }
  }
  return (
    <Page
      scrollEnabled
      onClose={() => {
        // Releases whoever waits in `popNavigation`. The callback then gets a call without a
        // `value`, and that also after a successful scan, so it has to bear both calls.
        closed.resolve()
        void callback({ popNavigation })
      }}
    >
      <Page.Header title={formatMessage({ id: ETranslations.scan_scan_qr_code })} />
      <Page.Body px="$5" pb="$2" gap="$5">
        <ScanCamera
          flex={1}
          minHeight={240}
          borderRadius="$4"
          bg="$bgStrong"
          camera={{
            source,
            // Back to the camera, which also enables the window button again.
            onWindowLost: () => setSource('camera'),
            canPickPicture: !qrWalletScene,
            onCode: handle,
          }}
        >
          {progress !== undefined && <ScanProgress progress={progress} />}
        </ScanCamera>
        <ScanQrCodeModalFooter qrWalletScene={qrWalletScene} showUlvoTutorial={showUlvoTutorial} />
        <DebugInput onText={handle} />
      </Page.Body>
      <Page.Footer>
        <YStack px="$5" pt="$3" pb="$5" bg="$bgApp">
          {qrWalletScene ? (
            // Such codes move, so that no picture holds them. The device may be in another window, though.
            platform.camera.canSeeWindows && (
              <Button size="large" disabled={source === 'window'} onPress={() => setSource('window')}>
                {formatMessage({ id: ETranslations.scan_see_window })}
              </Button>
            )
          ) : (
            <Button size="large" icon="ImageMountainsOutline" loading={isPicking} onPress={pick}>
              {formatMessage({ id: ETranslations.scan_choose_picture })}
            </Button>
          )}
        </YStack>
      </Page.Footer>
      {(isPicking || qrWalletScene) && <OffAppState />}
    </Page>
  )
}
