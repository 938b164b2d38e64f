/*
 * Shows an invited wallet's rewards, or whatever has to come before them. The active account
 * yields a wallet id, from which two requests start side by side: one for the rewards, one for
 * whether a referral code can still be bound. Their results together choose between a notice, a
 * retry, a skeleton, the offer to bind and the rewards themselves. A successful binding runs both
 * requests again.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Empty, Page, SizableText, YStack } from '@components/index'
import { PageLoadFailure } from '@kit/components/LazyLoadPage/PageLoadFailure'
import { getReferralCodeWalletInfo } from '@kit/hooks/referral/useGetReferralCodeWalletInfo'
import { useWalletBoundReferralCode } from '@kit/hooks/referral/useWalletBoundReferralCode'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  HomeAccountSelectorProviderMirror,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { RewardHistoryList } from './RewardHistoryList'
import { UnpaidRewards } from './UnpaidRewards'
import { useCheckWalletReferralCodeBound } from './useCheckWalletReferralCodeBound'

async function loadRewards(walletId?: string) {
  const account = await getReferralCodeWalletInfo(walletId)
  // Null says that the wallet has no account to ask for, which the content tells apart from
  // undefined, a load without a result.
  if (!account) return null
  const { address, networkId } = account
  return backgroundApiProxy.serviceReferralCode.getInviteeRewards({ address, networkId })
}

const Unsupported = () => {
  const { formatMessage } = useIntl()
  return (
    <Empty
      flex={1}
      icon="GiftOutline"
      title={formatMessage({ id: ETranslations.referral_invitee_rewards })}
      description={formatMessage({ id: ETranslations.referral_bind_unsupported })}
    />
  )
}

function InviteeRewardContent({ walletId }: { walletId: string }) {
  const { formatMessage } = useIntl()
  const { offerBinding } = useWalletBoundReferralCode({ entry: 'modal' })
  const { shouldBoundReferralCode, isLoadingReferralCodeButton, refreshReferralCodeStatus } =
    useCheckWalletReferralCodeBound({ walletId })
  const {
    result: rewards,
    isLoading,
    run,
  } = usePromiseResult(() => loadRewards(walletId), [walletId], {
    watchLoading: true,
    revalidateOnReconnect: true,
    revalidateOnFocus: true,
  })
  // Both are reloaded because the offer depends on both: on the missing invite code in the rewards
  // and on the wallet's status. A binding that didn't come about reloads nothing.
  const bind = async () => {
    if (!(await offerBinding({ walletId, isOnlyWallet: true }))) return
    await Promise.all([refreshReferralCodeStatus(), run()])
  }

  if (rewards === null) return <Unsupported />
  // Only an explicit false means that loading has ended. While isLoading is still undefined, the
  // skeleton below is shown and not a failure.
  if (rewards === undefined && isLoading === false) return <PageLoadFailure onRetry={run} />
  // Rewards without a code wait for the status, or they would show briefly before the offer
  // replaces them. With a code, the status doesn't matter.
  if (!rewards || (!rewards.inviteCode && isLoadingReferralCodeButton)) return <RewardHistoryList isLoading />
  if (!rewards.inviteCode && shouldBoundReferralCode) {
    return (
      <Empty
        flex={1}
        icon="GiftOutline"
        title={formatMessage({ id: ETranslations.referral_invitee_rewards })}
        description={formatMessage({ id: ETranslations.referral_bind_offer })}
        buttonProps={{
          children: formatMessage({ id: ETranslations.referral_bind_title }),
          onPress: () => void bind(),
        }}
      />
    )
  }
  return (
    <YStack gap="$5" pb="$5">
      <UnpaidRewards {...rewards} />
      <YStack gap="$2">
        <SizableText role="heading" aria-level={2} size="$headingMd" px="$5">
          {formatMessage({ id: ETranslations.referral_payouts })}
        </SizableText>
        <RewardHistoryList history={rewards.history} token={rewards.token} />
      </YStack>
    </YStack>
  )
}

function RewardsOfWallet() {
  const { ready, wallet } = useActiveAccount({ num: 0 }).activeAccount
  // Until the account is ready, a missing wallet proves nothing, so the notice has to wait.
  if (!ready) return <RewardHistoryList isLoading />
  return wallet ? <InviteeRewardContent walletId={wallet.id} /> : <Unsupported />
}

/** What the wallet got back because a friend has invited its owner. */
export default function PerpsInviteeRewardModal() {
  const title = useIntl().formatMessage({ id: ETranslations.referral_invitee_rewards })
  // The account is read in a component of its own, since useActiveAccount has to run beneath this
  // provider.
  return (
    <HomeAccountSelectorProviderMirror>
      <Page scrollEnabled>
        <Page.Header title={title} />
        <Page.Body>
          <RewardsOfWallet />
        </Page.Body>
      </Page>
    </HomeAccountSelectorProviderMirror>
  )
}
