import { useIntl } from 'react-intl'
import { YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import type { PreSwapData } from '@kit/states/jotai/contexts/swap'
import { ContractMark } from '@kit/views/SignatureConfirm/details/ContractMark'
import { ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { writeBalance } from '@shared/numbers/writeBalance'
import { writePercent } from '@shared/numbers/writePercent'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { LimitOrderTerms } from '../limit/LimitOrderTerms'
import { writeExtraFees } from '../providers/writeExtraFees'
import { ApprovalTerms } from './ApprovalTerms'
import { NetworkFee } from './NetworkFee'
import type { ReviewProgress } from './readReviewProgress'

type ReviewTermsProps = {
  order: SwapOrder
  preSwapData: PreSwapData
  progress: ReviewProgress
  isForOther: boolean
  showsNetworkFee: boolean
}

/** Whom the order is made with, on which terms and for whom, and what the network takes. */
export function ReviewTerms(props: ReviewTermsProps) {
  const { formatMessage } = useIntl()
  const { order, preSwapData, progress, isForOther, showsNetworkFee } = props
  const { quote, swapType, address, receivingAddress } = order
  const { fromTokenInfo: fromToken, toTokenInfo: toToken, allowanceResult, info } = quote
  const isLimit = swapType === ESwapTabSwitchType.LIMIT
  const hasDetails = !quote.isWrapped || showsNetworkFee || receivingAddress !== address
  const extraFees = writeExtraFees(quote)
  return (
    <YStack
      display={hasDetails ? 'flex' : 'none'}
      gap="$1"
      px="$4"
      py="$3"
      borderRadius="$3"
      bg="$bgSubdued"
      $xs={{ px: '$2' }}
    >
      {!quote.isWrapped && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.swap_history_detail_provider })}
          value={info.providerName}
        />
      )}
      {isLimit && <LimitOrderTerms order={order} />}
      {quote.minToAmount && !isLimit && !quote.isWrapped && !progress.hasBroughtNothing && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.swap_page_minimum_received })}
          value={`${writeBalance(quote.minToAmount)} ${cleanTokenSymbol(toToken.symbol)}`}
        />
      )}
      {preSwapData.slippage !== undefined && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.swap_page_slippage })}
          value={writePercent(preSwapData.slippage)}
          popoverContent={formatMessage({ id: ETranslations.swap_page_slippage_desc })}
        />
      )}
      {extraFees && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.swap_provider_extra_fee })}
          value={extraFees}
        />
      )}
      <ApprovalTerms order={order} hasBegun={progress.hasBegun} />
      {quote.callTarget && !allowanceResult && !quote.isWrapped && !isLimit && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.global_contract })}
          value={<Address address={quote.callTarget} networkId={fromToken.networkId} textAlign="right" />}
        />
      )}
      {receivingAddress !== address && (
        <PreSwapInfoItem
          title={formatMessage({ id: ETranslations.global_recipient })}
          titleEnd={
            isForOther && <ContractMark ml="$1" address={receivingAddress} networkId={toToken.networkId} />
          }
          value={<Address address={receivingAddress} networkId={toToken.networkId} textAlign="right" />}
        />
      )}
      {showsNetworkFee && (
        <PerCurrency>
          <NetworkFee order={order} hasLevels={preSwapData.supportNetworkFeeLevel} />
        </PerCurrency>
      )}
    </YStack>
  )
}
