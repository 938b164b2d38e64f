import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, Spinner, Stack, XStack, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useSwapQuoteCurrentSelectAtom,
  useSwapQuoteErrorAtom,
  useSwapQuoteFetchingAtom,
  useSwapQuoteListAtom,
  useSwapTypeSwitchAtom,
} from '@kit/states/jotai/contexts/swap'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeBalance } from '@shared/numbers/writeBalance'
import { writePercent } from '@shared/numbers/writePercent'
import { EModalRoutes } from '@shared/routes'
import { EModalSwapRoutes, type ModalSwapParamList } from '@shared/routes/modals/EModalSwapRoutes'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { useSwapQuoteLoading, useSwapSlippagePercentageModeInfo } from '../hooks/quoteStates'
import { SwapProviderIcon } from '../providers/SwapProviderIcon'
import { SwapRateInfoItem } from '../providers/SwapRateInfoItem'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { SwapServiceFeeOverview } from '../serviceFee/SwapServiceFeeOverview'

/** Nobody makes an offer: the first reason, and the way to all of them. */
const Refusal = ({ reason, onPress }: { reason: string; onPress: () => void }) => (
  <Stack role="status">
    <XStack
      role="button"
      alignItems="center"
      gap="$2"
      minHeight="$11"
      px="$4"
      py="$2"
      borderRadius="$3"
      bg="$bgSubdued"
      {...listItemPressStyle}
      onPress={onPress}
    >
      <SizableText size="$bodyMd" color="$textSubdued" flex={1}>
        {reason}
      </SizableText>
      <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
    </XStack>
  </Stack>
)

/** The offer in use: its rate, who makes it, and what is certain about it. */
export function QuoteCard({ isModalPage }: { isModalPage: boolean }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSwapParamList>()
  const [quote] = useSwapQuoteCurrentSelectAtom()
  const [quotes] = useSwapQuoteListAtom()
  const [type] = useSwapTypeSwitchAtom()
  const { slippageItem } = useSwapSlippagePercentageModeInfo()
  const [error] = useSwapQuoteErrorAtom()
  const isLoading = useSwapQuoteLoading()
  const [isAsking] = useSwapQuoteFetchingAtom()
  const screen = EModalSwapRoutes.SwapProviderSelect
  const params = { storeName: isModalPage ? 'swapModal' : 'swap' } as const
  const choose = () =>
    isModalPage
      ? navigation.push(screen, params)
      : navigation.pushModal(EModalRoutes.SwapModal, { screen, params })
  if (!quote) {
    // While offers are only refreshed it stays: it would be read out again each time.
    const refusal = isAsking ? undefined : quotes.find(({ errorMessage }) => errorMessage)?.errorMessage
    if (refusal) return <Refusal reason={refusal} onPress={choose} />
    return error !== undefined && !isAsking ? (
      <SizableText role="status" size="$bodyMd" color="$textSubdued" px="$4">
        {formatMessage({ id: ETranslations.global_network_error_help_text })}
      </SizableText>
    ) : null
  }

  const { fromTokenInfo, toTokenInfo, fromAmount, toAmount, minToAmount, info, allowanceResult } = quote
  const { percentageFee } = quote.fee ?? {}
  const isLimit = type === ESwapTabSwitchType.LIMIT
  const paid = toDecimal(fromAmount)
  return (
    <YStack gap="$1" px="$4" py="$3" borderRadius="$3" bg="$bgSubdued">
      {/* Of a limit order, it is the price above. */}
      {!isLimit && (
        <XStack alignItems="center" justifyContent="space-between" gap="$2">
          <SwapRateInfoItem
            rate={paid.gt(0) ? toDecimal(toAmount).div(paid).toFixed() : undefined}
            fromToken={fromTokenInfo}
            toToken={toTokenInfo}
          />
          {isLoading && <Spinner size="small" />}
        </XStack>
      )}
      {!quote.isWrapped && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.swap_history_detail_provider })}
          value={
            <XStack
              role="button"
              aria-haspopup="dialog"
              alignItems="center"
              gap="$2"
              flexShrink={1}
              borderRadius="$2"
              hitSlop={{ top: 8, bottom: 8 }}
              {...listItemPressStyle}
              onPress={choose}
            >
              <SwapProviderIcon providerLogo={info.providerLogo} lock={allowanceResult !== undefined} />
              <SizableText size="$bodyMdMedium" numberOfLines={1}>
                {info.providerName}
              </SizableText>
              {quotes.length > 1 && <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />}
            </XStack>
          }
        />
      )}
      {minToAmount && !isLimit && !quote.isWrapped && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.swap_page_minimum_received })}
          value={`${writeBalance(minToAmount)} ${cleanTokenSymbol(toTokenInfo.symbol)}`}
        />
      )}
      {minToAmount && !isLimit && !quote.isWrapped && !quote.unSupportSlippage && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.swap_page_slippage })}
          value={writePercent(slippageItem.value)}
          popoverContent={formatMessage({ id: ETranslations.swap_page_slippage_desc })}
        />
      )}
      {percentageFee !== undefined && percentageFee > 0 && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.provider_ios_popover_kelvra_fee })}
          titleEnd={<SwapServiceFeeOverview kelvraFee={percentageFee} />}
          value={writePercent(percentageFee)}
        />
      )}
    </YStack>
  )
}
