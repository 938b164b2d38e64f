import { SizableText, Stack, type ColorValue, type SizeToken, type StackProps } from '@components/index'
import { getLetterMeasures } from './getLetterMeasures'

export type LetterAvatarProps = Omit<StackProps, 'children'> & {
  letter?: string
  size?: SizeToken | number
  color?: ColorValue
}

export function LetterAvatar({
  letter = '',
  size = '$8',
  color = '$textInverse',
  ...props
}: LetterAvatarProps) {
  const { width, fontSize, lineHeight } = getLetterMeasures(size)
  return (
    <Stack
      width={width}
      height={width}
      alignItems="center"
      justifyContent="center"
      borderRadius="$full"
      bg="$bgInverse"
      flexShrink={0}
      {...props}
    >
      <SizableText
        aria-hidden
        color={color}
        fontWeight="600"
        fontSize={fontSize}
        lineHeight={lineHeight}
        textAlign="center"
        userSelect="none"
      >
        {letter.toUpperCase()}
      </SizableText>
    </Stack>
  )
}
