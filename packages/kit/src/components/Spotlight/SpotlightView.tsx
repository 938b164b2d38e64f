/*
 * Renders the children in a measured box and passes the same box to the Spotlight component as its
 * target. It keeps no state: the caller sets visible and learns of the confirmation through
 * onConfirm. The children are handed over a second time as the highlighted content, unless
 * replaceChildren is given; null there also falls back to the children.
 */
import { useRef, type ReactNode } from 'react'
import type { View } from 'react-native'
import { Spotlight, Stack, type StackProps } from '@components/index'

export type SpotlightViewProps = {
  containerProps?: Omit<StackProps, 'children' | 'ref'>
  children: ReactNode
  /** Highlighted in place of the children. */
  replaceChildren?: ReactNode
  content: ReactNode
  childrenPaddingVertical?: number
  childrenPaddingHorizontal?: number
  floatingOffset?: number
  visible?: boolean
  onConfirm: () => unknown
}

/** Its children, and over them a guide for as long as it is visible. */
export function SpotlightView(props: SpotlightViewProps) {
  const { containerProps, children, replaceChildren, content, visible = false, onConfirm } = props
  const { childrenPaddingVertical, childrenPaddingHorizontal, floatingOffset } = props
  // Shared by the Stack and the Spotlight, so the guide refers to the box that holds the children.
  const target = useRef<View>(null)
  return (
    <>
      <Stack {...containerProps} ref={target}>
        {children}
      </Stack>
      <Spotlight
        isOpen={visible}
        target={target}
        message={content}
        paddingVertical={childrenPaddingVertical}
        paddingHorizontal={childrenPaddingHorizontal}
        offset={floatingOffset}
        onConfirm={onConfirm}
      >
        {replaceChildren ?? children}
      </Spotlight>
    </>
  )
}
