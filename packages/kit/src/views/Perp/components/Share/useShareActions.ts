/*
 * Provides the ways out of the app for a position: a picture file handed to the system's sharing,
 * the address on the clipboard, and a prepared post on X. Without an address copyLink does nothing
 * and a post consists of its text alone.
 */
import { Toast, useClipboard } from '@components/index'
import { platform } from '@platform/index'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { openUrlExternal } from '@shared/links/openUrl'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

const POST_COMPOSER_URL = 'https://x.com/intent/tweet'

/** What the user can do with a position's picture and the address on it. */
export function useShareActions(referralUrl?: string) {
  const { copyText } = useClipboard()
  return {
    saveImage: async (dataUrl: string): Promise<void> => {
      try {
        // The time in the name keeps pictures made at different moments from overwriting each
        // other.
        const path = `${platform.files.cacheFolder}/kelvra-position-${Date.now()}.png`
        // The header has to go first, as it isn't part of the base64 data.
        const picture = bytesHelpers.toBuffer(dataUrl.replace(/^data:image\/\w+;base64,/, ''), 'base64')
        await platform.files.write({ path, content: new Uint8Array(picture) })
        await platform.sharing.shareFile({ path, mimeType: 'image/png' })
      } catch {
        Toast.error({ title: appLocale.intl.formatMessage({ id: ETranslations.perp_share_no_picture }) })
      }
    },
    copyLink: async (): Promise<void> => {
      if (referralUrl) await copyText(referralUrl)
    },
    shareToX: (_dataUrl: string | undefined, text: string): void => {
      try {
        const post = referralUrl ? `${text}\n\n${referralUrl}` : text
        // Encoding keeps the text in one parameter: "Up & away" becomes Up%20%26%20away, where a
        // bare ampersand would cut it off after "Up ".
        openUrlExternal(`${POST_COMPOSER_URL}?text=${encodeURIComponent(post)}`)
      } catch (error) {
        errorToastHelpers.toastIfError(error)
      }
    },
  }
}
