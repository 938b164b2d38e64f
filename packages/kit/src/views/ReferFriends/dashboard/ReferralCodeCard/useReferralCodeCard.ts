/*
 * Supplies both layouts of the card with handlers, translated texts and the link as shown. Copying
 * and sharing use the full `inviteUrl`; only `inviteCodeUrl` has lost its scheme. Each handler
 * also logs the press, whether or not the copy or share succeeds.
 */
import { useCallback, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { useClipboard, useShare } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { formatInviteUrlForDisplay } from './inviteUrls'

/** The press's own animation ends before the share sheet comes. */
const shareDelayMs = 300

export function useReferralCodeCard({ inviteUrl, inviteCode }: { inviteUrl: string; inviteCode: string }) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const { shareText } = useShare()

  const handleCopy = useCallback(() => {
    void copyText(inviteCode)
    defaultLogger.referral.page.copyReferralCode()
  }, [copyText, inviteCode])
  const copyLink = useCallback(() => {
    void copyText(inviteUrl)
    defaultLogger.referral.page.shareReferralLink('copy')
  }, [copyText, inviteUrl])
  const handleShare = useCallback(() => {
    defaultLogger.referral.page.shareReferralLink('share')
    // Nothing awaits this promise, so its rejection is swallowed here; a share that fails shows no
    // message and leaves no unhandled rejection.
    setTimeout(() => shareText(inviteUrl).catch(() => undefined), shareDelayMs)
  }, [shareText, inviteUrl])

  // Kept until `formatMessage` changes, so the object of texts stays the same between renders.
  const intl = useMemo(
    () => ({
      yourCode: formatMessage({ id: ETranslations.referral_your_code }),
      referred: formatMessage({ id: ETranslations.referral_referred }),
      copy: formatMessage({ id: ETranslations.global_copy }),
      share: formatMessage({ id: ETranslations.explore_share }),
      referralCode: formatMessage({ id: ETranslations.referral_your_code }),
      referralLink: formatMessage({ id: ETranslations.referral_referral_link }),
    }),
    [formatMessage],
  )
  return { handleCopy, copyLink, handleShare, inviteCodeUrl: formatInviteUrlForDisplay(inviteUrl), intl }
}
