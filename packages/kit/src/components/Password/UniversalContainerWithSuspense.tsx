import { Suspense, type ComponentProps } from 'react'
import { BiologyAuthSwitchContainer } from './BiologyAuthSwitchContainer'

/** The switch for unlocking without the password, in the way that the device has. Nothing where it has none. */
export const UniversalContainerWithSuspense = (props: ComponentProps<typeof BiologyAuthSwitchContainer>) => (
  <Suspense>
    <BiologyAuthSwitchContainer {...props} />
  </Suspense>
)
