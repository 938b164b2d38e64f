/*
 * Lays out a buy or sell order and drives it from one footer button. FiatOrderForm settles the
 * account first and stops at a notice if the wallet isn't backed up, no account is found, or a
 * watched account would have to sell. Order is mounted only with a loaded account and takes its
 * state from useFiatOrder. Until a deposit is known, the button opens the provider's page, for a
 * purchase only after checkPurchase has agreed; from then on it pays the deposit.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Badge, Empty, Image, Page, ScrollView, SizableText, Stack, XStack, YStack } from '@components/index'
import { AddressAlerts } from '@kit/components/AddressAlerts/AddressAlerts'
import { isWalletNotBackedUp } from '@kit/components/AccountSelector'
import { WatchOnlyBadge } from '@kit/components/Address/WatchOnlyBadge'
import { AddressInfoItem } from '@kit/components/InfoItem/AddressInfoItem'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { NetworkInfoItem } from '@kit/components/InfoItem/NetworkInfoItem'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'
import { NotBackedUpEmpty } from '@kit/components/WalletBackup/NotBackedUpEmpty'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { FiatOffer, FiatOrderType, FiatToken } from '@shared/types/fiatCrypto'
import type { NetworkAccount } from '@shared/types/networkAccount'
import { AddressTypeButton } from './AddressTypeButton'
import { useCheckPurchase } from './useCheckPurchase'
import { useFiatOrder } from './useFiatOrder'
import { useOrderAccount } from './useOrderAccount'

/**
 * What both components take. The account comes on top of it, as an optional id for FiatOrderForm
 * and as a loaded object for Order.
 */
type OrderProps = { type: FiatOrderType; token: FiatToken; provider: FiatOffer['provider'] }

/**
 * The row and the name may both shrink, so a long name gives way instead of pushing the row wider
 * than its place.
 */
const Provider = ({ name, logoURI }: FiatOffer['provider']) => (
  <XStack alignItems="center" gap="$2" flexShrink={1} minWidth={0}>
    <Image src={logoURI} size="$5" borderRadius="$1" />
    <SizableText size="$bodyMdMedium" flexShrink={1}>
      {name}
    </SizableText>
  </XStack>
)

/**
 * Shows one order of one account. The arrival of a deposit changes the heading, adds the recipient
 * and any memo, removes the hint and relabels the button, all in the same render, so the page
 * can't show half of each state.
 */
function Order({ type, token, provider, account }: OrderProps & { account: NetworkAccount }) {
  const { formatMessage } = useIntl()
  const { symbol, networkId } = token
  const order = useFiatOrder({ type, token, accountId: account.id, providerName: provider.name })
  const checkPurchase = useCheckPurchase({ token, account })
  // Undefined until the order comes back with a deposit, which holds the address, the amount and
  // perhaps a memo for the payment.
  const { deposit } = order
  const isBuying = type === 'buy'
  // The home page may show the coins of several addresses as one.
  const { result: balance } = usePromiseResult(
    async () => {
      // A purchase doesn't depend on what the account holds. Undefined hides the balance row,
      // while a balance of zero is still shown, because the row tests for undefined only.
      if (isBuying) return undefined
      const contractList = [token.address]
      const query = { accountId: account.id, networkId, contractList, withFrozenBalance: true }
      // One address was asked for, so the first entry is the answer. An empty list gives
      // undefined, and the row stays hidden.
      return (await backgroundApiProxy.serviceToken.fetchTokensDetails(query))[0]?.balanceParsed
    },
    [isBuying, account.id, networkId, token.address],
    { undefinedResultIfError: true, revalidateOnReconnect: true },
  )
  const hint = isBuying ? ETranslations.fiat_buy_hint : ETranslations.fiat_sell_hint
  // It is the same account address either way: a purchase arrives there, and a sale is paid from
  // there.
  const ownLabel = isBuying ? ETranslations.fiat_receiving_address : ETranslations.global_from
  return (
    <>
      <ScrollView>
        <YStack alignItems="center" gap="$2" px="$5" pt="$4" pb="$5">
          <Token
            size="xl"
            tokenImageUri={token.logoURI}
            symbol={symbol}
            tokenAddress={token.address}
            isNative={token.isNative}
            networkId={networkId}
          />
          <SizableText role="heading" aria-level={2} size="$heading2xl" textAlign="center">
            {deposit ? writeTokenAmount({ amount: deposit.amount, symbol }) : symbol}
          </SizableText>
          {balance !== undefined && (
            <SizableText size="$bodyMd" color="$textSubdued">
              {formatMessage({ id: ETranslations.global_balance })}{' '}
              <NumberSizeableTextWrapper hideValue size="$bodyMd" color="$textSubdued" formatter="balance">
                {balance}
              </NumberSizeableTextWrapper>
            </SizableText>
          )}
        </YStack>
        {isBuying && <AddressAlerts account={account} networkId={networkId} mx="$5" mb="$3" />}
        <InfoItemGroup>
          <InfoItem
            label={formatMessage({ id: ETranslations.swap_history_detail_provider })}
            renderContent={<Provider {...provider} />}
          />
          <NetworkInfoItem networkId={networkId} />
          <AddressInfoItem
            label={formatMessage({ id: ownLabel })}
            address={account.address}
            networkId={networkId}
            description={
              isBuying && (
                <>
                  <WatchOnlyBadge accountId={account.id} alignSelf="flex-start" />
                  {accountHelpers.isHwOrQrAccount({ accountId: account.id }) && (
                    <Badge badgeType="warning" badgeSize="lg" alignSelf="flex-start">
                      {formatMessage({ id: ETranslations.receive_address_unconfirmed_alert_message })}
                    </Badge>
                  )}
                  <AddressTypeButton {...{ account, networkId }} />
                </>
              )
            }
          />
          {deposit && (
            <AddressInfoItem
              label={formatMessage({ id: ETranslations.global_recipient })}
              address={deposit.address}
              networkId={networkId}
            />
          )}
          {/* Whoever copies the address needs it, too. */}
          {deposit?.memo && (
            <InfoItem
              label={formatMessage({ id: ETranslations.send_memo })}
              renderContent={deposit.memo}
              showCopy
            />
          )}
        </InfoItemGroup>
        {!deposit && (
          <SizableText size="$bodyMd" color="$textSubdued" px="$5" py="$3">
            {formatMessage({ id: hint })}
          </SizableText>
        )}
      </ScrollView>
      <Page.Footer
        onConfirmText={formatMessage({
          id: deposit ? ETranslations.global_send : ETranslations.global_continue,
        })}
        onConfirm={async () => {
          // A known deposit comes first and is paid. Without one, a sale opens the provider's page
          // at once, while a purchase has to pass checkPurchase before that. For a purchase where
          // the check gives false, neither call runs and no order is opened.
          if (deposit) await order.pay()
          else if (!isBuying || (await checkPurchase())) await order.open()
        }}
      />
    </>
  )
}

/** Says who trades with which address, before anything opens. */
export function FiatOrderForm({ givenAccountId, ...order }: OrderProps & { givenAccountId?: string }) {
  const { formatMessage } = useIntl()
  const { networkId } = order.token
  const { wallet } = useActiveAccount({ num: 0 }).activeAccount
  // Without a givenAccountId, the hook looks for an account on this network that goes with the
  // home account.
  const { result: account, isLoading, run } = useOrderAccount({ networkId, accountId: givenAccountId })
  // Asked before the account is looked at, so the notice doesn't wait for it to load. The hooks
  // stay above this return because React needs them to run in the same order in each render.
  if (isWalletNotBackedUp(wallet)) {
    return (
      <Stack px="$5">
        <NotBackedUpEmpty />
      </Stack>
    )
  }
  // Undefined and null differ here. Undefined means that there is no result yet, and run can ask
  // again; null is a result, and says that the user has no account on the network.
  if (account === undefined) return <PageLoading isLoading={isLoading} onRetry={run} />
  if (!account) {
    return <Empty icon="WalletOutline" title={formatMessage({ id: ETranslations.wallet_no_address })} />
  }
  // A sale ends in a payment that has to be signed, and a watched account has no key for that. A
  // purchase only needs an address to arrive at, so it goes on.
  if (order.type === 'sell' && accountHelpers.isWatchingAccount({ accountId: account.id })) {
    const title = formatMessage({ id: ETranslations.wallet_error_trade_with_watched_account })
    return <Empty icon="EyeOutline" title={title} />
  }
  // The key mounts a new Order for another account. Without it, the order kept in useFiatOrder and
  // the polling for its deposit would carry over to an account they weren't started for.
  return <Order key={account.id} {...order} account={account} />
}
