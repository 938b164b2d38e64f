/*
 * Shows the free energy page and finds out who can claim. Ids in the route lead straight to
 * loadClaimant; without them the active account of selector 0 goes through findClaimTarget, and
 * the selector is shown. The resulting target then picks one of three views: loading, the claim,
 * or a note that there is no Tron address.
 */
import { useIntl } from 'react-intl'
import { Empty, Icon, Page, SizableText, Stack, YStack } from '@components/index'
import {
  AccountSelectorCreateAddressButton,
  AccountSelectorTriggerRewardCenter,
} from '@kit/components/AccountSelector'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { EModalRewardCenterRoutes, ModalRewardCenterParamList } from '@shared/routes'
import { EnergyClaim } from './claim/EnergyClaim'
import { findClaimTarget, type ClaimTarget } from './claim/findClaimTarget'
import { loadClaimant } from './claim/loadClaimant'

/** Free energy for the account that the page was opened for or, from a link, for one to choose. */
export function RewardCenterDetails() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalRewardCenterParamList, EModalRewardCenterRoutes.RewardCenter>()
  const { accountId, networkId } = params ?? {}
  const { activeAccount } = useActiveAccount({ num: 0 })
  // Both ids are needed. An accountId without a networkId counts as not given, and the page falls
  // back to the selector.
  const isGiven = Boolean(accountId && networkId)
  // Stays undefined for a given account, so that switching the active account doesn't load the
  // target again.
  const chosen = isGiven ? undefined : activeAccount

  const {
    result: target,
    isLoading,
    run,
  } = usePromiseResult<ClaimTarget>(
    async () => {
      // Testing the ids themselves narrows them to strings for loadClaimant, which the Boolean in
      // isGiven doesn't do.
      if (!accountId || !networkId) return findClaimTarget(activeAccount)
      const claimant = await loadClaimant({ accountId, networkId })
      // Takes the same shape as the answer of findClaimTarget, so the page reads both cases alike.
      return { isClaimResourceAvailable: true, isOthersAccount: false, ...claimant }
    },
    [accountId, networkId, chosen],
    { watchLoading: true },
  )
  // The choice stays the same when its Tron address is made.
  useAppEvent(EAppEventBusNames.AddDBAccountsToWallet, () => run({ alwaysSetState: true }))
  // All four are undefined until there is a target, so neither the claim nor the empty state shows
  // too early. A target without an account brings the empty state, with a button to create an
  // address unless the account stands by itself. The address is the key of EnergyClaim, so a
  // refusal or a finished claim doesn't carry over to another account.
  const { account, network, isOthersAccount, isClaimResourceAvailable } = target ?? {}

  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.wallet_subsidy_redeem_title })} />
      <Page.Body px="$5" pb="$5" gap="$5">
        {!isGiven && <AccountSelectorTriggerRewardCenter num={0} />}
        <YStack alignItems="center" gap="$3" pt="$4">
          <Stack p="$4" borderRadius="$full" bg="$bgSubdued">
            <Icon name="GiftOutline" size="$8" color="$icon" />
          </Stack>
          <SizableText role="heading" aria-level={2} size="$heading2xl" textAlign="center">
            {formatMessage({ id: ETranslations.energy_free })}
          </SizableText>
          <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
            {formatMessage({ id: ETranslations.energy_free_desc })}
          </SizableText>
        </YStack>
        {!target && <PageLoading isLoading={isLoading} onRetry={run} />}
        {account && network && (
          <EnergyClaim
            key={account.address}
            account={account}
            network={network}
            isAvailable={isClaimResourceAvailable}
          />
        )}
        {target && !account && (
          <Empty
            icon="WalletOutline"
            title={formatMessage({ id: ETranslations.energy_no_tron_address })}
            button={
              !isOthersAccount && (
                <AccountSelectorCreateAddressButton num={0} networkId={getNetworkIdsMap().trx} />
              )
            }
          />
        )}
      </Page.Body>
    </Page>
  )
}
