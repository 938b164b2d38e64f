/*
 * Draws a number on one right-aligned line, in the market cap format unless another is given.
 */
import { NumberSizeableText, SizableText, type NumberSizeableTextProps } from '@components/index'

type FigureProps = Omit<NumberSizeableTextProps, 'children'> & { children: number }

/** A number of the market. 0 stands for one that nobody knows. */
export function Figure({ children, formatter = 'marketCap', formatterOptions, ...props }: FigureProps) {
  const look = {
    size: '$bodyMd',
    textAlign: 'right',
    numberOfLines: 1,
    userSelect: 'none',
    ...props,
  } as const
  // NaN ends up here as well as 0. A count that can truly be 0 must be drawn by other means.
  if (!children) return <SizableText {...look}>--</SizableText>
  return (
    <NumberSizeableText formatter={formatter} formatterOptions={formatterOptions} {...look}>
      {children}
    </NumberSizeableText>
  )
}
