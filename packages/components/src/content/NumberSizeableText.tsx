/*
 * Turns a number into text, through a named formatter if there is one, and shows it in digits of
 * equal width. The formatter is either given or picked by size, and hideValue puts a mask in place
 * of the result.
 */
import type { FormatterOptions } from '@shared/numbers/FormattedNumber'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { NumberFormatterName } from '@shared/numbers/NUMBER_FORMATTER'
import { slopFor } from '../actions/hitSlop'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { textSizeValues } from '../style/textTokens'

type NumberText = string | number | null | undefined

export type NumberSizeableTextProps = Omit<SizableTextProps, 'children'> & {
  /** What is no number is shown as it is. */
  children: NumberText
  formatter?: NumberFormatterName
  formatterOptions?: FormatterOptions
  /** Writes large numbers short, as market caps are, and others in full. */
  autoFormatter?: 'price-marketCap'
  /** From where on a number is large. */
  autoFormatterThreshold?: number
  hideValue?: boolean
}

const mask = '****'

export function NumberSizeableText({
  children,
  formatter,
  formatterOptions,
  autoFormatter,
  autoFormatterThreshold = 1_000_000,
  hideValue = false,
  ...props
}: NumberSizeableTextProps) {
  // Null and undefined become an empty text, which counts as 0 below and so isn't large.
  const value = children ?? ''
  // The sign doesn't matter: -2,000,000 is large at the default threshold. Text that is no number
  // gives NaN, which fails the comparison and takes the price format.
  const isLarge = Math.abs(Number(value)) >= autoFormatterThreshold
  // With autoFormatter set, formatter is ignored.
  const name = autoFormatter ? (isLarge ? 'marketCap' : 'price') : formatter
  const slop = slopFor(textSizeValues(props.size ?? '$bodyMd').lineHeight)
  const pressable =
    props.onPress && ({ role: 'button', hitSlop: { top: slop, bottom: slop, left: 8, right: 8 } } as const)
  const text = name ? numberFormat(value, { formatter: name, formatterOptions }) : value
  return (
    <SizableText fontVariant="tabular-nums" {...pressable} {...props}>
      {hideValue ? mask : text}
    </SizableText>
  )
}
