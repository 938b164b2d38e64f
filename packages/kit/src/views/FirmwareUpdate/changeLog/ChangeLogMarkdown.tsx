/*
 * Renders a changelog as Markdown, in Chinese for zh-CN and in English for other locales, or a
 * muted note if there is no text.
 */
import { useIntl } from 'react-intl'
import { Markdown, SizableText } from '@components/index'
import { useLocaleVariant } from '@kit/hooks/useLocaleVariant'
import { ETranslations } from '@shared/locale/ETranslations'
import type { Changelog } from '@shared/types/firmwareRelease'

/** Makers write in two languages. */
export function ChangeLogMarkdown({ changelog }: { changelog?: Changelog }) {
  const { formatMessage } = useIntl()
  const text = changelog?.[useLocaleVariant() === 'zh-CN' ? 'zh-CN' : 'en-US']
  // An empty text counts as none and falls through to the note.
  if (text) return <Markdown>{text}</Markdown>
  return (
    <SizableText color="$textSubdued">
      {formatMessage({ id: ETranslations.update_no_change_log })}
    </SizableText>
  )
}
