import { Children } from 'react'
import type { StackProps } from './createStack'
import { Stack } from './stacks'

/** Lays its children over each other, the last on top. */
export function ZStack({ children, ...props }: StackProps) {
  return (
    <Stack {...props}>
      {Children.map(children, (child) => (
        <Stack position="absolute" inset={0} pointerEvents="box-none">
          {child}
        </Stack>
      ))}
    </Stack>
  )
}
