/*
 * Renders a sample Markdown text through the `Markdown` component, with a small Lottie animation
 * below it, as one gallery entry.
 */
import { LottieView } from '../../lottie/LottieView'
import { Markdown } from '../../markdown/Markdown'
import { YStack } from '../../primitives/stacks'
import { turningSquare } from '../turningSquare'
import { Layout } from '../Layout'

/**
 * The sample touches headings, emphasis, a link, nested and numbered lists, a quote and a table.
 * Inline code needs escaped backticks because the text is itself a template literal. Indentation
 * counts too: the two spaces before "on older phones" make it a nested item.
 */
const text = `
# What is new

Payments are **faster**, and _tokens_ stay where you put them. [Read more](https://example.org)

- Fixes for \`Bluetooth\`
  - on older phones
- New languages

1. Update the device
2. Keep the cable in

> Never share your recovery phrase.

| Part | Version |
|---|---|
| Firmware | 4.2 |
`

function Demo() {
  return (
    <YStack gap="$5">
      <Markdown>{text}</Markdown>
      <LottieView source={turningSquare} width={64} height={64} />
    </YStack>
  )
}

const MarkdownStory = () => (
  <Layout
    componentName="Markdown"
    getFilePath={() => 'packages/components/src/gallery/stories/Markdown.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default MarkdownStory
