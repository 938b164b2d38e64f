import { useCallback } from 'react'
import { useBrowserTabActions } from '@kit/states/jotai/contexts/discoveryBrowser'
import { platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { cropRaster } from '@shared/images/cropRaster'
import { getWebviewWrapperRef } from '@kit/utils/browser/webviewRefs'
import { saveScreenshot } from './tabScreenshots'

const quality = 0.2
/** A page that can't be photographed at once holds up nothing, and isn't photographed once something covers it. */
const longestCaptureMs = 1000

/** The upper part of what the tab shows, as wide as it is high. */
async function takePicture(tabId: string): Promise<Uint8Array<ArrayBuffer>> {
  const webView = getWebviewWrapperRef(tabId)?.innerRef
  if (!webView) throw new KelvraLocalError('capture view id is null')
  const picture = await Promise.race([webView.capture(), wait(longestCaptureMs)])
  if (!picture) throw new KelvraLocalError('capture takes too long')
  const raster = await platform.images.decode({ bytes: new Uint8Array(await picture.arrayBuffer()) })
  const side = Math.min(raster.width, raster.height)
  const square = cropRaster({ raster, crop: { left: 0, top: 0, width: side, height: side } })
  return platform.images.encode({ raster: square, type: 'image/jpeg', quality })
}

/** Photographs the tab for the list of tabs. */
export function useTakeScreenshot(tabId: string | null | undefined): () => Promise<true> {
  const actions = useBrowserTabActions()
  return useCallback(async () => {
    if (!tabId) throw new KelvraLocalError('capture view id is null')
    const picture = await takePicture(tabId)
    // The list opens meanwhile; until the file is there, it shows the last picture.
    void saveScreenshot(tabId, picture).then(
      (thumbnail) => actions.current.setWebTabData({ id: tabId, thumbnail }),
      () => undefined,
    )
    return true
  }, [tabId, actions])
}
