import { Toast, useClipboard } from '@components/index'
import { NotAvailable, platform } from '@platform/index'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { openUrlExternal } from '@shared/links/openUrl'

const POST_COMPOSER_URL = 'https://x.com/intent/tweet'

const readMessage = (error: unknown) => (error instanceof Error ? error.message : undefined)

/** What the user can do with a position's picture and the address on it. */
export function useShareActions(referralUrl?: string) {
  const { copyText } = useClipboard()
  return {
    saveImage: async (dataUrl: string): Promise<void> => {
      try {
        const path = `${platform.files.cacheFolder}/kelvra-position-${Date.now()}.png`
        const picture = bytesHelpers.toBuffer(dataUrl.replace(/^data:image\/\w+;base64,/, ''), 'base64')
        await platform.files.write({ path, content: new Uint8Array(picture) })
        await platform.sharing.shareFile({ path, mimeType: 'image/png' })
      } catch (error) {
        if (error instanceof NotAvailable) Toast.error({ title: 'File system not available' })
        else Toast.error({ title: 'Failed to save image', message: readMessage(error) })
      }
    },
    copyLink: async (): Promise<void> => {
      if (referralUrl) await copyText(referralUrl)
    },
    shareToX: (_dataUrl: string | undefined, text: string): void => {
      try {
        const post = referralUrl ? `${text}\n\n${referralUrl}` : text
        openUrlExternal(`${POST_COMPOSER_URL}?text=${encodeURIComponent(post)}`)
      } catch (error) {
        Toast.error({ title: 'Failed to share', message: readMessage(error) })
      }
    },
  }
}
