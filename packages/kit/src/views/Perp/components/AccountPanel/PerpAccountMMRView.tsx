/*
 * Shows the maintenance margin figure of the active account as one row, with an explanation and a
 * colour for the risk. It takes its value from an atom and has no props, so the panel can place it
 * without knowing whether there is anything to show.
 */
import { useIntl } from 'react-intl'
import { usePerpsActiveAccountMmrAtom } from '@background/states/atoms'
import { SizableText, Tooltip, useMedia, XStack } from '@components/index'
import { InfoIcon } from '@kit/components/InfoIcon/InfoIcon'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'

/** How close the account's positions are to being liquidated. */
export function PerpAccountMMRView() {
  const { formatMessage } = useIntl()
  const [{ mmrPercent }] = usePerpsActiveAccountMmrAtom()
  const { md } = useMedia()
  // No value, no row: undefined or an empty string renders nothing. The return stands after the
  // hooks, which must run in every render.
  if (!mmrPercent) return null
  const title = formatMessage({ id: ETranslations.perp_account_cross_margin_ration })
  const content = formatMessage({ id: ETranslations.perp_account_cross_margin_ration_tip })
  // The limit belongs to the green side: 50 is still green and 50.01 is red. The decimal
  // comparison works on the exact value, not on the text that is shown.
  return (
    <XStack alignItems="center" justifyContent="space-between" gap="$3">
      <XStack alignItems="center" gap="$1.5">
        <Tooltip
          placement="top"
          renderContent={content}
          renderTrigger={
            <SizableText
              size="$bodyMd"
              color="$textSubdued"
              textDecorationLine="underline"
              textDecorationStyle="dashed"
            >
              {title}
            </SizableText>
          }
        />
        {/* A finger gets no tooltip. */}
        {md && <InfoIcon size="$4" tooltip={{ title, content }} />}
      </XStack>
      <SizableText
        size="$bodyMdMedium"
        fontVariant="tabular-nums"
        color={toDecimal(mmrPercent).lte(50) ? '$green11' : '$red11'}
      >
        {writePercent(mmrPercent)}
      </SizableText>
    </XStack>
  )
}
