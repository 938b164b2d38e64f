import { useIntl } from 'react-intl'
import { usePerpsActiveAccountMmrAtom } from '@background/states/atoms'
import { SizableText, Tooltip, XStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'

/** How close the account's positions are to being liquidated. */
export function PerpAccountMMRView() {
  const { formatMessage } = useIntl()
  const [{ mmrPercent }] = usePerpsActiveAccountMmrAtom()
  if (!mmrPercent) return null
  return (
    <XStack alignItems="center" justifyContent="space-between" gap="$3">
      <Tooltip
        placement="top"
        renderContent={formatMessage({ id: ETranslations.perp_account_cross_margin_ration_tip })}
        renderTrigger={
          <SizableText
            size="$bodyMd"
            color="$textSubdued"
            textDecorationLine="underline"
            textDecorationStyle="dashed"
          >
            {formatMessage({ id: ETranslations.perp_account_cross_margin_ration })}
          </SizableText>
        }
      />
      <SizableText
        size="$bodyMdMedium"
        fontVariant="tabular-nums"
        color={toDecimal(mmrPercent).lte(50) ? '$green11' : '$red11'}
      >
        {`${mmrPercent}%`}
      </SizableText>
    </XStack>
  )
}
