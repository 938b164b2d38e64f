import {
  SizableText,
  withStaticProperties,
  YStack,
  type SizableTextProps,
  type StackProps,
} from '@components/index'

const Item = ({ compact = false, ...props }: StackProps & { compact?: boolean }) => (
  <YStack gap="$1" {...(compact && { flexBasis: '50%' })} {...props} />
)

const Label = (props: SizableTextProps) => <SizableText size="$bodyMd" color="$textSubdued" {...props} />

const Value = (props: SizableTextProps) => <SizableText size="$bodyMd" userSelect="text" {...props} />

/** For what others wrote. Piled up, accents would reach over the amount and the recipient. */
const Block = (props: StackProps) => (
  <YStack borderWidth={1} borderColor="$borderSubdued" borderRadius="$2.5" overflow="hidden" {...props} />
)

/** One thing that the user has to know before signing. Two compact ones share a row. */
export const SignatureConfirmItem = withStaticProperties(Item, { Label, Value, Block })
