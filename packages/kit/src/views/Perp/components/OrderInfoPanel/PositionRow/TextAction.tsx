import { SizableText } from '@components/index'

/** An action inside a row, drawn as a link. */
export const TextAction = ({ onPress, children }: { onPress: () => void; children: string }) => (
  <SizableText
    role="button"
    size="$bodyMd"
    color="$green11"
    whiteSpace="nowrap"
    hitSlop={12}
    hoverStyle={{ fontWeight: '500' }}
    onPress={onPress}
  >
    {children}
  </SizableText>
)
