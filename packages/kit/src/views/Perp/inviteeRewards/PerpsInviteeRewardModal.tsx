import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Empty, Page, SizableText, YStack } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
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
  if (!account) return null
  const { address, networkId } = account
  return backgroundApiProxy.serviceReferralCode.getInviteeRewards({ address, networkId })
}

function InviteeRewardContent() {
  const { formatMessage } = useIntl()
  const walletId = useActiveAccount({ num: 0 }).activeAccount.wallet?.id
  const { offerBinding } = useWalletBoundReferralCode({ entry: 'modal' })
  const { shouldBoundReferralCode, refreshReferralCodeStatus } = useCheckWalletReferralCodeBound({ walletId })
  const {
    result: rewards,
    isLoading,
    run,
  } = usePromiseResult(() => loadRewards(walletId), [walletId], {
    watchLoading: true,
    revalidateOnReconnect: true,
    revalidateOnFocus: true,
  })
  const bind = async () => {
    if (!(await offerBinding({ walletId, isOnlyWallet: true }))) return
    await Promise.all([refreshReferralCodeStatus(), run()])
  }

  if (rewards === undefined) return <PageLoading isLoading={isLoading} onRetry={run} />
  if (rewards === null) {
    return (
      <Empty
        flex={1}
        icon="GiftOutline"
        title={formatMessage({ id: ETranslations.referral_invitee_rewards })}
        description={formatMessage({ id: ETranslations.referral_bind_unsupported })}
      />
    )
  }
  return (
    <YStack gap="$5" pb="$5">
      <UnpaidRewards {...rewards} />
      {shouldBoundReferralCode && (
        <YStack mx="$5" p="$4" gap="$3" borderRadius="$4" bg="$bgInfo">
          <SizableText size="$bodyMd">{formatMessage({ id: ETranslations.referral_bind_offer })}</SizableText>
          <Button variant="primary" onPress={() => void bind()}>
            {formatMessage({ id: ETranslations.referral_bind_title })}
          </Button>
        </YStack>
      )}
      <YStack gap="$2">
        <SizableText role="heading" aria-level={2} size="$headingMd" px="$5">
          {formatMessage({ id: ETranslations.referral_payouts })}
        </SizableText>
        <RewardHistoryList isLoading={false} history={rewards.history} token={rewards.token} />
      </YStack>
    </YStack>
  )
}

/** What the wallet got back because a friend has invited its owner. */
export default function PerpsInviteeRewardModal() {
  const title = useIntl().formatMessage({ id: ETranslations.referral_invitee_rewards })
  return (
    <HomeAccountSelectorProviderMirror>
      <Page scrollEnabled>
        <Page.Header title={title} />
        <Page.Body>
          <InviteeRewardContent />
        </Page.Body>
      </Page>
    </HomeAccountSelectorProviderMirror>
  )
}
