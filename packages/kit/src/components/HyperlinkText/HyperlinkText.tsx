import type { ComponentProps, ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Anchor, SizableText, type HyperlinkTextProps as KitProps } from '@components/index'

type HyperlinkTextProps = KitProps & {
  values?: Record<string, string | number>
  /** Gets the name of the tag around the link that was pressed. */
  onAction?: (action: string) => void
}

const findTags = (message: string) => [...message.matchAll(/<(\w+)>/g)].map(([, tag]) => tag)

/**
 * For texts that have nothing but links, in turn: text, tag, text within the tag. Formatting one would look into the
 * browser's languages, which holds the first screen up.
 */
const splitAtTags = (message: string) =>
  /[{}]|'['<>]/.test(message) ? undefined : message.split(/<(\w+)>([^<]*)<\/\1>/)

/** A text of the app whose tagged parts are links. A text that isn't among the app's own is shown as it stands. */
export function HyperlinkText(props: HyperlinkTextProps) {
  const { translationId = '', defaultMessage, underlineTextProps, values, onAction, ...textProps } = props
  const { messages, formatMessage } = useIntl()
  const message = messages[translationId]
  if (typeof message !== 'string') return <SizableText {...textProps}>{defaultMessage}</SizableText>

  const linkProps: ComponentProps<typeof Anchor> = { textDecorationLine: 'underline', ...underlineTextProps }
  const renderPart = (tag: string, parts: ReactNode) =>
    onAction ? (
      <Anchor key={tag} size={textProps.size} {...linkProps} onPress={() => onAction(tag)}>
        {parts}
      </Anchor>
    ) : (
      parts
    )
  const formatLinks = () => {
    const links = findTags(message).map((tag) => [tag, (parts: ReactNode[]) => renderPart(tag, parts)])
    return formatMessage({ id: translationId }, { ...values, ...Object.fromEntries(links) })
  }
  return (
    <SizableText {...textProps}>
      {splitAtTags(message)?.map((part, index, all) => {
        if (index % 3 === 0) return part
        return index % 3 === 2 && renderPart(all[index - 1] ?? '', part)
      }) ?? formatLinks()}
    </SizableText>
  )
}
