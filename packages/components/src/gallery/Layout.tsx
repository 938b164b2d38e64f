/*
 * Lays out a gallery story as a page: an optional header and file path, then notes, then one block
 * per demo. Notes pass through Note, which drops empty ones, and FormattedText, which punctuates
 * the lines; demos pass through show, which accepts an element or a component. Turning
 * scrollEnabled off also gives the demos flex 1, so that they share the height.
 */
import type { ComponentType, ReactElement, ReactNode } from 'react'
import { Page } from '../page/Page'
import { SizableText } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'

type StoryItem = {
  title: string
  description?: string
  /** A component keeps its state for as long as the page stands. */
  element: ReactElement | ComponentType
}

type LayoutProps = {
  elements: readonly StoryItem[]
  componentName?: string
  /** Where the story is written. */
  getFilePath?: () => string
  description?: string
  suggestions?: readonly string[]
  boundaryConditions?: readonly string[]
  /** Not for a story that scrolls by itself. */
  scrollEnabled?: boolean
}

function FormattedText({ text }: { text: string | readonly string[] }) {
  // A string becomes one line with a full stop. A list is numbered from 1, with '；' after each
  // line but the last: ['a', 'b'] gives '1. a；' and '2. b。'. The numbers also keep the keys below
  // distinct when two entries have the same text.
  const lines =
    typeof text === 'string'
      ? [`${text}。 `]
      : text.map((line, index) => `${index + 1}. ${line}${index < text.length - 1 ? '；' : '。'}`)
  return (
    <YStack gap="$1">
      {lines.map((line) => (
        <SizableText key={line} size="$bodyMd" color="$textSubdued" whiteSpace="pre-wrap">
          {line}
        </SizableText>
      ))}
    </YStack>
  )
}

/**
 * The length check covers undefined, an empty string and an empty list alike, so no title stands
 * without text.
 */
const Note = ({ title, text }: { title: string; text?: string | readonly string[] }) =>
  text?.length ? (
    <YStack gap="$1">
      <SizableText size="$headingXs">{title}</SizableText>
      <FormattedText text={text} />
    </YStack>
  ) : null

/**
 * A component is mounted as an element rather than called, so its hooks belong to it. A function
 * created anew on each render would be a new component type to React and lose its state.
 */
const show = (Element: StoryItem['element']): ReactNode =>
  typeof Element === 'function' ? <Element /> : Element

/** The page of a story: what it is about, and its demos. */
export function Layout({
  elements,
  componentName,
  getFilePath,
  description,
  suggestions,
  boundaryConditions,
  scrollEnabled = true,
}: LayoutProps) {
  return (
    <Page scrollEnabled={scrollEnabled}>
      {componentName && <Page.Header title={componentName} />}
      <Page.Body px="$5" pt="$1" pb="$5" gap="$6">
        {getFilePath && (
          <SizableText size="$bodySm" color="$textSubdued" selectable>
            {getFilePath()}
          </SizableText>
        )}
        <Note title="Description" text={description} />
        <Note title="Suggestions" text={suggestions} />
        <Note title="Boundary conditions" text={boundaryConditions} />
        {elements.map(({ title, description: about, element }, index) => (
          <YStack key={index} testID="demo" gap="$3" {...(!scrollEnabled && { flex: 1 })}>
            {title !== '' && (
              <SizableText role="heading" aria-level={2} size="$headingSm">
                {title}
              </SizableText>
            )}
            {about && (
              <SizableText size="$bodyMd" color="$textSubdued">
                {about}
              </SizableText>
            )}
            {show(element)}
          </YStack>
        ))}
      </Page.Body>
    </Page>
  )
}
