import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { useClipboard } from './useClipboard'

/** Opens the phone's share sheet; where there is none, the text is copied. */
export function useShare() {
  const { copyText } = useClipboard()
  return {
    shareText: async (text: string): Promise<void> => {
      if (platform.sharing.canShareText) await platform.sharing.shareText({ text })
      else await copyText(text, ETranslations.global_link_copied)
    },
  }
}
