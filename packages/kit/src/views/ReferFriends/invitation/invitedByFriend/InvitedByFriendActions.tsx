/*
 * Offers to bind the friend's code to the active wallet, from the page's footer.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useWalletBoundReferralCode } from '@kit/hooks/referral/useWalletBoundReferralCode'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'

export function InvitedByFriendActions({ referralCode }: { referralCode: string }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  const { offerBinding } = useWalletBoundReferralCode({ entry: 'modal' })
  // The modal stack closes when offerBinding resolves to a truthy value; otherwise the page stays
  // open, and the user can press again. Without an active wallet, walletId is undefined.
  const bind = async () => {
    if (await offerBinding({ walletId: wallet?.id, inviteCode: referralCode })) navigation.popStack()
  }
  return (
    <Page.Footer
      onConfirmText={formatMessage({ id: ETranslations.referral_use_code })}
      onConfirm={() => bind()}
    />
  )
}
