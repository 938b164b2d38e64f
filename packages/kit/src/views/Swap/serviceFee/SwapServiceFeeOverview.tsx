import { useIntl } from 'react-intl'
import { IconButton, Popover, SizableText, YStack } from '@components/index'
import { otherWalletFeeData } from '@shared/constants/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePercent } from '@shared/numbers/writePercent'
import { ProtocolFeeComparisonList } from './ProtocolFeeComparisonList'

/** Tells what the app itself takes of a swap. */
export function SwapServiceFeeOverview({
  kelvraFee = 0.3,
}: {
  /** Percent. */
  kelvraFee?: number
}) {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.provider_ios_popover_kelvra_fee })
  const num = writePercent(kelvraFee)
  return (
    <Popover
      title={title}
      renderTrigger={
        <IconButton
          icon="InfoCircleOutline"
          iconColor="$iconSubdued"
          title={title}
          variant="tertiary"
          size="small"
        />
      }
      renderContent={
        <YStack p="$5" gap="$4">
          <SizableText color="$textSubdued">
            {formatMessage({ id: ETranslations.provider_ios_popover_kelvra_fee_content }, { num })}
          </SizableText>
          {otherWalletFeeData.length > 0 && (
            <SizableText color="$textSubdued">
              {formatMessage({ id: ETranslations.provider_ios_popover_kelvra_fee_content_2 }, { num })}
            </SizableText>
          )}
          <ProtocolFeeComparisonList serviceFee={kelvraFee} />
        </YStack>
      }
    />
  )
}
