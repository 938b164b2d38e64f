/*
 * Shows a text as a link that opens its address outside the app when pressed.
 */
import { openUrlExternal } from '@shared/links/openUrl'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'

export type AnchorProps = Omit<SizableTextProps, 'role' | 'href'> & {
  /** Opened outside of the app. */
  href?: string
}

export function Anchor({ href, onPress, ...props }: AnchorProps) {
  return (
    <SizableText
      role="link"
      {...props}
      onPress={(event) => {
        // The caller's handler runs first; without an href it is all that happens.
        onPress?.(event)
        if (href) openUrlExternal(href)
      }}
    />
  )
}
