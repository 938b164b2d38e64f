import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page, SizableText, Toast, XStack } from '@components/index'
import { Token } from '@kit/components/Token/Token'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { isRefusal } from '@kit/utils/isRefusal'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnClaimableList } from '@shared/types/earn'
import { useUniversalClaim } from '../hooks/useUniversalHooks'
import { describeStaking } from './describeStaking'
import type { EarnForm } from './useEarnForm'
import { ValuePriceListItem } from './ValuePriceListItem'

/** What can be claimed of one position, or when. */
export function ClaimForm({
  form,
  list: { token, items },
  identity,
  onSuccess,
}: {
  form: EarnForm
  list: EarnClaimableList
  /** One of several positions. */
  identity?: string
  onSuccess?: () => void
}) {
  const { formatMessage, formatDate } = useIntl()
  const currency = useCurrencySymbol()
  const { product, account } = form
  const { accountId } = account
  const { networkId, symbol, provider, vault } = product
  const claim = useUniversalClaim({ accountId, networkId })
  const [isClaiming, setIsClaiming] = useState(false)
  const item = identity
    ? items.find(({ id }) => id === identity)
    : (items.find(({ isPending }) => !isPending) ?? items[0])
  if (!item) {
    return (
      <Empty
        icon="ClockTimeHistoryOutline"
        title={formatMessage({ id: ETranslations.earn_nothing_to_claim })}
      />
    )
  }

  const { id, amount, fiatValue, isPending, endTime } = item
  const isWatching = accountHelpers.isWatchingAccount({ accountId })
  const submit = async () => {
    setIsClaiming(true)
    try {
      await claim({
        amount,
        symbol,
        provider,
        identity: id,
        claimTokenAddress: token.info.address || undefined,
        fiatValue,
        protocolVault: vault,
        vault,
        stakingInfo: describeStaking(form, {
          label: EEarnLabels.Claim,
          receive: { token: token.info, amount },
        }),
        onSuccess,
      })
    } catch (error) {
      if (!isRefusal(error)) Toast.error({ title: getErrorText(error) })
    } finally {
      setIsClaiming(false)
    }
  }
  return (
    <>
      <Page.Body px="$5" pb="$5">
        <XStack alignItems="center" gap="$3" p="$4" borderRadius="$3" bg="$bgSubdued">
          <Token
            size="lg"
            tokenImageUri={token.info.logoURI}
            symbol={token.info.symbol}
            networkId={networkId}
          />
          <SizableText size="$bodyLgMedium" flex={1}>
            {token.info.symbol}
          </SizableText>
          <ValuePriceListItem
            amount={amount}
            tokenSymbol={token.info.symbol}
            fiatSymbol={currency}
            fiatValue={fiatValue}
          />
        </XStack>
        {isPending && endTime && (
          <SizableText mt="$4" color="$textSubdued">
            {formatMessage(
              { id: ETranslations.earn_until_time },
              { time: formatDate(endTime, { dateStyle: 'medium', timeStyle: 'short' }) },
            )}
          </SizableText>
        )}
      </Page.Body>
      <Page.Footer>
        <Page.FooterActions
          onConfirmText={formatMessage({
            id: isWatching
              ? ETranslations.wallet_error_trade_with_watched_account
              : isPending
                ? ETranslations.global_pending
                : ETranslations.earn_claim,
          })}
          confirmButtonProps={{ loading: isClaiming, disabled: isWatching || isPending || isClaiming }}
          onConfirm={submit}
        />
      </Page.Footer>
    </>
  )
}
