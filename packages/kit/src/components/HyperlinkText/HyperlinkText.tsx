import type { ComponentProps, ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Anchor, SizableText, type HyperlinkTextProps as KitProps } from '@components/index'

type HyperlinkTextProps = KitProps & {
  values?: Record<string, string | number>
  /** Gets the name of the tag around the link that was pressed. */
  onAction?: (action: string) => void
}

const findTags = (message: string) => [...message.matchAll(/<(\w+)>/g)].map(([, tag]) => tag)

/** A text of the app whose tagged parts are links. A text that isn't among the app's own is shown as it stands. */
export function HyperlinkText(props: HyperlinkTextProps) {
  const { translationId = '', defaultMessage, underlineTextProps, values, onAction, ...textProps } = props
  const { messages, formatMessage } = useIntl()
  const message = messages[translationId]
  if (typeof message !== 'string') return <SizableText {...textProps}>{defaultMessage}</SizableText>

  const linkProps: ComponentProps<typeof Anchor> = { textDecorationLine: 'underline', ...underlineTextProps }
  const links = findTags(message).map((tag) => [
    tag,
    (parts: ReactNode[]) =>
      onAction ? (
        <Anchor key={tag} size={textProps.size} {...linkProps} onPress={() => onAction(tag)}>
          {parts}
        </Anchor>
      ) : (
        parts
      ),
  ])
  return (
    <SizableText {...textProps}>
      {formatMessage({ id: translationId }, { ...values, ...Object.fromEntries(links) })}
    </SizableText>
  )
}
