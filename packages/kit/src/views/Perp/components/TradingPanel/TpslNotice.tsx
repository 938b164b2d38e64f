/*
 * Joins up to two warnings into one text: one for triggers on a limit order, one for a stop loss.
 * With neither it draws nothing.
 */
import { useIntl } from 'react-intl'
import { SizableText, type SizableTextProps } from '@components/index'
import { DEFAULT_SLIPPAGE } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'

type TpslNoticeProps = Pick<SizableTextProps, 'size'> & {
  /** They belong to a limit order. */
  isLimit?: boolean
  /**
   * Adds the sentence that names the slippage.
   */
  hasStop: boolean
}

/** When take profit and stop loss don't close the position. */
export function TpslNotice({ isLimit = false, hasStop, size = '$bodyMd' }: TpslNoticeProps) {
  const { formatMessage, formatNumber } = useIntl()
  // The percent style multiplies by 100 itself, so the constant has to be a fraction: 0.08 would
  // read as 8%.
  const percent = formatNumber(DEFAULT_SLIPPAGE, { style: 'percent' })
  const sentences = [
    ...(isLimit ? [formatMessage({ id: ETranslations.perp_tp_sl_limit_msg })] : []),
    ...(hasStop ? [formatMessage({ id: ETranslations.perp_tp_sl_jump_msg }, { percent })] : []),
  ]
  if (sentences.length === 0) return null
  return (
    <SizableText size={size} color="$textSubdued">
      {sentences.join(' ')}
    </SizableText>
  )
}
