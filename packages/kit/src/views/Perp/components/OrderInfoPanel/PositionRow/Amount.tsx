import type { SizableTextProps } from '@components/index'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'

/** What the user has, unless the user hides it. */
export const Amount = ({ children, ...props }: Omit<SizableTextProps, 'children'> & { children: string }) => (
  <NumberSizeableTextWrapper hideValue size="$bodyMd" numberOfLines={1} {...props}>
    {children}
  </NumberSizeableTextWrapper>
)
