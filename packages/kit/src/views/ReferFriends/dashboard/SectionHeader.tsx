/*
 * Writes a translated section title as a level-two heading, one above the level-three headings of
 * the card titles.
 */
import { useIntl } from 'react-intl'
import { SizableText } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

export const SectionHeader = ({ translationId }: { translationId: ETranslations }) => (
  <SizableText role="heading" aria-level={2} size="$headingLg" flexShrink={1}>
    {useIntl().formatMessage({ id: translationId })}
  </SizableText>
)
