/*
 * Draws a labelled line, with the name at one end and the rendered value at the other.
 */
import { SizableText, XStack } from '@components/index'
import type { ExtraFieldDefinition, OptionRecord } from './OptionListContext'

/**
 * renderItem is called, not mounted, so hooks in it would count as this component's own.
 */
export const ExtraField = ({ name, renderItem, item }: ExtraFieldDefinition & { item: OptionRecord }) => (
  <XStack justifyContent="space-between" gap="$4">
    <SizableText size="$bodyMd" color="$textSubdued">
      {name}
    </SizableText>
    <SizableText size="$bodyMd" color="$textSubdued" textAlign="right" flexShrink={1}>
      {renderItem({ item })}
    </SizableText>
  </XStack>
)
