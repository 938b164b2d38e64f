import { useEffect, useEffectEvent, useState } from 'react'
import { useIntl } from 'react-intl'
import { Icon, useInPageDialog } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { groupDigits } from '@shared/numbers/groupDigits'
import { feeTypeTexts, type BtcFeeRate, type EstimateFeeUTXO } from './btcFeeRates'
import { BtcFeeRateInputDialogContent } from './BtcFeeRateInputDialogContent'
import { CalculationList } from './CalculationList'

const { Item } = CalculationList

/** What each byte of a Bitcoin stake pays. The server builds the transaction with it. */
export function BtcFeeRateInput({
  estimateFeeUTXO,
  onFeeRateChange,
}: {
  /** The second level is the normal one. */
  estimateFeeUTXO?: EstimateFeeUTXO
  onFeeRateChange: (feeRate: string) => void
}) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const [chosen, setChosen] = useState<BtcFeeRate>()
  const { feeType, value } = chosen ?? { feeType: 'normal', value: estimateFeeUTXO?.[1]?.feeRate ?? '1' }
  const isShown = estimateFeeUTXO !== undefined
  const tell = useEffectEvent(onFeeRateChange)
  useEffect(() => {
    if (isShown) tell(value)
  }, [isShown, value])
  if (!estimateFeeUTXO) return null

  const title = formatMessage({ id: ETranslations.fee_fee_rate })
  const typeText = feeTypeTexts[feeType]
  const choose = () => {
    const opened = dialog.show({
      title,
      showFooter: false,
      renderContent: (
        <BtcFeeRateInputDialogContent
          estimateFeeUTXO={estimateFeeUTXO}
          currentFeeRate={{ feeType, value }}
          onSaveFeeRate={(next) => {
            setChosen(next)
            void opened.close()
          }}
        />
      ),
    })
  }
  return (
    <Item role="button" onPress={choose} hitSlop={8}>
      <Item.Label>{title}</Item.Label>
      <Item.Value size="$bodyMdMedium" ml="auto">
        {`${typeText ? formatMessage({ id: typeText }) : feeType} (${groupDigits(value)} sat/vB)`}
      </Item.Value>
      <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
    </Item>
  )
}
