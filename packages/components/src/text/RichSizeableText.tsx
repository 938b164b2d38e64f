import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { Anchor } from './Anchor'

type TextValue = string | number | boolean | Date | null | undefined | ((parts: ReactNode[]) => ReactNode)

export type RichSizeableTextProps = Omit<SizableTextProps, 'children'> & {
  /** The text's id. */
  children: string
  /** By the name of the tag that surrounds the link in the text. */
  linkList?: Record<string, Omit<SizableTextProps, 'href' | 'role'> & { url?: string }>
  i18NValues?: Record<string, TextValue>
}

/** A text of the app whose tagged parts are links. */
export function RichSizeableText({ children: id, linkList, i18NValues, ...props }: RichSizeableTextProps) {
  const intl = useIntl()
  const links = Object.entries(linkList ?? {}).map(([tag, { url, ...linkProps }]) => [
    tag,
    (parts: ReactNode[]) => (
      <Anchor key={tag} size={props.size ?? '$bodyLg'} color="$textInfo" href={url} {...linkProps}>
        {parts}
      </Anchor>
    ),
  ])
  return (
    <SizableText size="$bodyLg" color="$textSubdued" {...props}>
      {linkList || i18NValues
        ? intl.formatMessage({ id, defaultMessage: id }, { ...Object.fromEntries(links), ...i18NValues })
        : id}
    </SizableText>
  )
}
