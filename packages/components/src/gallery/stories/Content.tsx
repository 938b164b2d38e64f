/*
 * Puts the smaller content components on one page: breadcrumb, description list, formatted
 * numbers, highlighter, text with links, logo and end mark. The data is constant and the press
 * handlers do nothing, so the page shows looks rather than behaviour. The number rows come from a
 * table, and the other rows are written out by hand.
 */
import { Breadcrumb } from '../../content/Breadcrumb'
import { ConfirmHighlighter } from '../../content/ConfirmHighlighter'
import { DashText } from '../../content/DashText'
import { DescriptionList } from '../../content/DescriptionList'
import { FormatHyperlinkText } from '../../content/FormatHyperlinkText'
import { KelvraLogo } from '../../content/KelvraLogo'
import { ListEndIndicator } from '../../content/ListEndIndicator'
import { NumberSizeableText } from '../../content/NumberSizeableText'
import { SizableText } from '../../primitives/SizableText'
import { Stack, YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * Values are strings so that their digits reach the formatter unchanged: as a number, 0.0000001234
 * would print as 1.234e-7. The value is also the React key of its row, so no two entries may share
 * one. The const assertion keeps each formatter name a literal type.
 */
const numbers = [
  { value: '0.0000001234', formatter: 'balance', formatterOptions: { tokenSymbol: 'ETH' } },
  { value: '12480.523', formatter: 'value', formatterOptions: { currency: '$' } },
  { value: '-2.4', formatter: 'priceChange', formatterOptions: { showPlusMinusSigns: true } },
  { value: '1234567890', formatter: 'marketCap', formatterOptions: { currency: '$' } },
] as const

/**
 * For each number the value is split off and the rest is spread into NumberSizeableText, so -2.4
 * gets the row label priceChange, its formatter and showPlusMinusSigns. The hyperlink text sits in
 * braces as a string, because a bare anchor tag in JSX would become an element instead of text for
 * FormatHyperlinkText to read.
 */
function Demo() {
  return (
    <YStack gap="$6">
      <Breadcrumb items={[{ label: 'Overview', onClick: () => undefined }, { label: 'Rewards' }]} />
      <DescriptionList>
        <DescriptionList.Item>
          <DescriptionList.Item.Key>Network</DescriptionList.Item.Key>
          <DescriptionList.Item.Value icon="GlobusOutline">Ethereum</DescriptionList.Item.Value>
        </DescriptionList.Item>
        <DescriptionList.Item>
          <DescriptionList.Item.Key>
            <DashText color="$textSubdued">Network fee</DashText>
          </DescriptionList.Item.Key>
          <DescriptionList.Item.Value iconAfter="ChevronRightSmallOutline" onPress={() => undefined}>
            0.0012 ETH
          </DescriptionList.Item.Value>
        </DescriptionList.Item>
        <DescriptionList.Item>
          <DescriptionList.Item.Key>To</DescriptionList.Item.Key>
          <DescriptionList.Item.Value>0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed</DescriptionList.Item.Value>
        </DescriptionList.Item>
        {numbers.map(({ value, ...format }) => (
          <DescriptionList.Item key={value}>
            <DescriptionList.Item.Key>{format.formatter}</DescriptionList.Item.Key>
            <NumberSizeableText size="$bodyMdMedium" {...format}>
              {value}
            </NumberSizeableText>
          </DescriptionList.Item>
        ))}
        <DescriptionList.Item>
          <DescriptionList.Item.Key>Hidden</DescriptionList.Item.Key>
          <NumberSizeableText hideValue size="$bodyMdMedium">
            1
          </NumberSizeableText>
        </DescriptionList.Item>
      </DescriptionList>
      <ConfirmHighlighter highlight borderRadius="$3" alignSelf="flex-start">
        <Stack px="$4" py="$3" bg="$bgSubdued" borderRadius="$3">
          <SizableText>Confirm on your device</SizableText>
        </Stack>
      </ConfirmHighlighter>
      <FormatHyperlinkText color="$textSubdued">
        {'Rewards arrive daily. <a href="https://example.org">How they are worked out</a>'}
      </FormatHyperlinkText>
      <KelvraLogo px={0} />
      <ListEndIndicator />
    </YStack>
  )
}

/**
 * Demo goes in as a component and not as an element, so it isn't created here.
 */
const ContentStory = () => (
  <Layout
    componentName="Content"
    getFilePath={() => 'packages/components/src/gallery/stories/Content.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default ContentStory
