import type { TextSizeToken } from '../style/textTokens'
import { SizableText, type SizableTextProps } from './SizableText'

export type LabelProps = Omit<SizableTextProps, 'size'> & { variant?: TextSizeToken }

/** Names a field: give the field `aria-labelledby` with this one's `id`. */
export function Label({ variant = '$bodyMdMedium', ...props }: LabelProps) {
  return <SizableText color="$text" size={variant} {...props} />
}
