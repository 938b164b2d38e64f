/*
 * Loads the login container's code only once it is rendered.
 */
import { lazy, Suspense } from 'react'

const VudadLoginContainer = lazy(() => import('./VudadLoginContainer'))

export const VudadLoginContainerLazy = () => (
  <Suspense>
    <VudadLoginContainer />
  </Suspense>
)
