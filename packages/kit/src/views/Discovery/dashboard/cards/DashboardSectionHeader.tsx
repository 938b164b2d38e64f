/*
 * Joins a row, a heading and a button into one component, with the latter two as its static
 * properties.
 */
import type { ReactNode } from 'react'
import {
  Button,
  SizableText,
  withStaticProperties,
  XStack,
  type ButtonProps,
  type StackProps,
} from '@components/index'

/**
 * The caller's props come last and so win over these defaults.
 */
const Row = (props: StackProps) => (
  <XStack alignItems="center" userSelect="none" pb="$2" $gtMd={{ pt: '$2' }} {...props} />
)

type HeadingProps = { selected: boolean; children: ReactNode }

const Heading = ({ selected, children }: HeadingProps) => (
  <SizableText role="heading" aria-level={2} size="$headingLg" userSelect="none" opacity={selected ? 1 : 0.5}>
    {children}
  </SizableText>
)

/**
 * The automatic left margin takes up the free space and pushes the button to the row's end.
 */
const EndButton = (props: ButtonProps) => (
  <Button size="medium" variant="tertiary" ml="auto" mr="$-2.5" {...props} />
)

/** What stands over a group of cards. */
export const DashboardSectionHeader = withStaticProperties(Row, { Heading, Button: EndButton })
