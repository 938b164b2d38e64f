import { XStack, type StackProps } from '@components/index'

/** Rows of details. Compact ones stand side by side. */
export const InfoItemGroup = (props: StackProps) => <XStack flexWrap="wrap" px="$5" py="$1.5" {...props} />
