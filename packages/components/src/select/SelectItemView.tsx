/*
 * Draws a label and, if there is one, a subdued description beneath it, each cut off after two
 * lines. The parent decides on the layout, as there is no box around them.
 */
import { SizableText } from '../primitives/SizableText'

type SelectItemViewProps = { label: string; description?: string }

/** The texts of one thing to choose. */
export const SelectItemView = ({ label, description }: SelectItemViewProps) => (
  <>
    <SizableText size="$bodyMd" $md={{ size: '$bodyLg' }} numberOfLines={2} userSelect="none">
      {label}
    </SizableText>
    {description && (
      <SizableText size="$bodyMd" color="$textSubdued" mt="$0.5" numberOfLines={2} userSelect="none">
        {description}
      </SizableText>
    )}
  </>
)
