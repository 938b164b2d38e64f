import { YStack, type StackProps } from '@components/index'

/** Holds the parts of a form. */
export const StakingFormWrapper = (props: StackProps) => <YStack gap="$5" {...props} />
