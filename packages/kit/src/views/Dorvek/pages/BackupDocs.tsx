/*
 * Shows the marking instructions as a scrolling list, one picture with a heading and a text for
 * each step. The steps are plain data outside the component, holding translation ids that are
 * resolved on render, so a change of language needs no new list. Each picture comes in two shapes,
 * between which `RatioImage` chooses by window size.
 */
import { useIntl } from 'react-intl'
import { Page, SizableText, Stack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import checkLarge from '../pictures/checkLarge.svg'
import checkSmall from '../pictures/checkSmall.svg'
import numbersLarge from '../pictures/numbersLarge.svg'
import numbersSmall from '../pictures/numbersSmall.svg'
import punchLarge from '../pictures/punchLarge.svg'
import punchSmall from '../pictures/punchSmall.svg'
import { RatioImage } from '../RatioImage'

/**
 * The order here is the order on the page. Titles double as React keys, so no two steps may share
 * one.
 */
const steps = [
  {
    title: ETranslations.dorvek_docs_numbers,
    description: ETranslations.dorvek_docs_numbers_desc,
    sm: numbersSmall,
    base: numbersLarge,
  },
  {
    title: ETranslations.dorvek_docs_punch,
    description: ETranslations.dorvek_docs_punch_desc,
    sm: punchSmall,
    base: punchLarge,
  },
  {
    title: ETranslations.dorvek_docs_check,
    description: ETranslations.dorvek_docs_check_desc,
    sm: checkSmall,
    base: checkLarge,
  },
]

/** How a plate is marked. */
export default function BackupDocs() {
  const { formatMessage } = useIntl()
  // The ratios must match the drawings, since the height is computed from them: a small picture
  // 360 wide gets 360 / (3 / 2) = 240, a large one 800 wide gets 800 / (8 / 3) = 300.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.dorvek_how_to })} />
      <Page.Body px="$5" pt="$2" pb="$8" gap="$8">
        {steps.map(({ title, description, sm, base }) => (
          <YStack key={title} gap="$3">
            <Stack borderRadius="$4" overflow="hidden" bg="$bgSubdued">
              <RatioImage sm={{ source: sm, ratio: 3 / 2 }} base={{ source: base, ratio: 8 / 3 }} />
            </Stack>
            <YStack gap="$1">
              <SizableText role="heading" aria-level={2} size="$headingLg">
                {formatMessage({ id: title })}
              </SizableText>
              <SizableText size="$bodyLg" color="$textSubdued">
                {formatMessage({ id: description })}
              </SizableText>
            </YStack>
          </YStack>
        ))}
      </Page.Body>
    </Page>
  )
}
