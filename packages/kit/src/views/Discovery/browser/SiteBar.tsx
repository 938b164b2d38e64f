import { XStack, type StackProps } from '@components/index'

/** Over a site, where nothing of the site gets. */
export const SiteBar = (props: StackProps) => (
  <XStack
    alignItems="center"
    justifyContent="space-between"
    columnGap="$3"
    rowGap="$1.5"
    px="$3"
    py="$1.5"
    // At 200% zoom the accounts stand beneath the address, which would be cut to a few letters.
    $xs={{ flexWrap: 'wrap' }}
    borderBottomWidth={1}
    borderColor="$borderSubdued"
    {...props}
  />
)

/** Whose page it is. */
export const SiteBarAddress = (props: StackProps) => (
  <XStack
    flex={1}
    minWidth={0}
    maxWidth={640}
    alignItems="center"
    borderRadius="$full"
    bg="$bgStrong"
    $xs={{ flexBasis: '100%' }}
    {...props}
  />
)
