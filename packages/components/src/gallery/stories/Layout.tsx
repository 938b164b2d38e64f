/*
 * Shows layout primitives together in one gallery page: a grouped list of rows, a button group
 * beside two spinners, a layered stack and a loading placeholder. The default export hands the
 * demo to the gallery's `Layout` as its single entry. No state is kept, and the press handlers do
 * nothing, so the page looks the same however often it is pressed.
 */
import { SheetGrabber } from '../../content/SheetGrabber'
import { Icon } from '../../icons/Icon'
import { ButtonGroup } from '../../primitives/ButtonGroup'
import { Divider } from '../../primitives/Divider'
import { YGroup } from '../../primitives/Group'
import { SizableText } from '../../primitives/SizableText'
import { Skeleton } from '../../primitives/Skeleton'
import { Spinner } from '../../primitives/Spinner'
import { XStack, YStack } from '../../primitives/stacks'
import { ZStack } from '../../primitives/ZStack'
import { Layout } from '../Layout'

/**
 * Each label is both the visible text and the React key of its row, so the labels must stay
 * distinct.
 */
const rows = ['Address book', 'Networks', 'Currency']

/**
 * The rows and both group buttons get handlers that return undefined: they can be pressed, and the
 * rows can show their hover and press backgrounds, yet nothing changes. The two icon buttons have
 * no text, so their `aria-label` is what names them to a screen reader.
 */
function Demo() {
  return (
    <YStack gap="$5">
      <YGroup bg="$bgSubdued" borderRadius="$3" separator={<Divider mx="$4" />}>
        {rows.map((row) => (
          <YGroup.Item key={row}>
            <XStack
              role="button"
              alignItems="center"
              justifyContent="space-between"
              px="$4"
              minHeight={48}
              hoverStyle={{ bg: '$bgHover' }}
              pressStyle={{ bg: '$bgActive' }}
              onPress={() => undefined}
            >
              <SizableText size="$bodyLg">{row}</SizableText>
              <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
            </XStack>
          </YGroup.Item>
        ))}
      </YGroup>
      <XStack gap="$4" alignItems="center">
        <ButtonGroup>
          <ButtonGroup.Item aria-label="Less" onPress={() => undefined}>
            <Icon name="MinusLargeOutline" size="$4" />
          </ButtonGroup.Item>
          <ButtonGroup.Item aria-label="More" onPress={() => undefined}>
            <Icon name="PlusLargeOutline" size="$4" />
          </ButtonGroup.Item>
        </ButtonGroup>
        <Spinner />
        <Spinner size="large" color="$iconSubdued" />
      </XStack>
      <ZStack height="$12" bg="$bgSubdued" borderRadius="$3">
        <SheetGrabber />
        <SizableText m="auto">One above the other</SizableText>
      </ZStack>
      <XStack gap="$3" alignItems="center">
        <Skeleton width="$10" height="$10" borderRadius="$full" />
        <YStack>
          <Skeleton.BodyLg />
          <Skeleton.BodyMd width={140} />
        </YStack>
      </XStack>
    </YStack>
  )
}

/**
 * `Demo` is passed as a component, not as a created element, so rendering it is left to `Layout`.
 * The title is an empty string because there is just one entry.
 */
const LayoutStory = () => (
  <Layout
    componentName="Layout"
    getFilePath={() => 'packages/components/src/gallery/stories/Layout.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default LayoutStory
