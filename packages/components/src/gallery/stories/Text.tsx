/*
 * Sets out samples of the text components on one page: heading sizes on digits, body sizes with a
 * coloured part inside, the text colours, a translated text with a link, a label, a monospaced
 * string and a text held to one line. The first three groups are mapped from constant lists, so a
 * size or colour is added to the page by adding it to its list.
 */
import { ETranslations } from '@shared/locale/ETranslations'
import { Label } from '../../primitives/Label'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { RichSizeableText } from '../../text/RichSizeableText'
import { Layout } from '../Layout'

/**
 * `as const` keeps each entry as a literal type rather than a plain string, so a misspelt size can
 * be caught where it is passed on. The entries also serve as React keys, so none may appear twice
 * within a list.
 */
const headings = ['$heading5xl', '$heading3xl', '$headingXl', '$headingMd', '$headingXs'] as const
const bodies = ['$bodyLg', '$bodyMd', '$bodySm', '$bodyXs'] as const
/**
 * Each colour is drawn in itself and labelled with its own name, less the leading sign:
 * `$textInfo` reads "textInfo".
 */
const colors = [
  '$text',
  '$textSubdued',
  '$textInteractive',
  '$textSuccess',
  '$textInfo',
  '$textCaution',
  '$textCritical',
  '$textDisabled',
] as const

function Demo() {
  return (
    <YStack gap="$4">
      <YStack gap="$1">
        {headings.map((size) => (
          <SizableText key={size} size={size} fontVariant="tabular-nums">
            1,204.58 ETH
          </SizableText>
        ))}
      </YStack>
      <YStack gap="$1">
        {bodies.map((size) => (
          <SizableText key={size} size={size}>
            Your keys never leave this phone.{' '}
            <SizableText size={size} color="$textInteractive">
              Read more
            </SizableText>
          </SizableText>
        ))}
      </YStack>
      <YStack gap="$1">
        {colors.map((color) => (
          <SizableText key={color} color={color}>
            {color.slice(1)}
          </SizableText>
        ))}
      </YStack>
      <RichSizeableText linkList={{ url: { url: 'https://example.org' } }}>
        {ETranslations.update_follow_online_tutorial_to_proceed_manually}
      </RichSizeableText>
      <Label>Password</Label>
      <SizableText fontFamily="$monoRegular">0x52908400098527886E0F</SizableText>
      <SizableText numberOfLines={1}>
        A text too long for its line is cut where the line ends, so that the rows of a list stay even on every
        phone.
      </SizableText>
    </YStack>
  )
}

/**
 * `Demo` is handed over as a component, not as a finished element.
 */
const TextStory = () => (
  <Layout
    componentName="Text"
    getFilePath={() => 'packages/components/src/gallery/stories/Text.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default TextStory
