import { XStack, type StackProps } from '@components/index'

/** Stands on top of a tab's page, in the place of the page's own header. */
export const HeaderRow = (props: StackProps) => (
  <XStack
    alignItems="center"
    justifyContent="space-between"
    gap="$3"
    flexShrink={0}
    minHeight="calc(56px + env(safe-area-inset-top))"
    px="$5"
    pt="env(safe-area-inset-top)"
    bg="$bgApp"
    {...props}
  />
)
