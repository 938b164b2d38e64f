import type { ComponentType } from 'react'
import { DiscoveryBrowserProviderMirror } from '@kit/states/jotai/contexts/discoveryBrowser'
import { usePendingDiscoveryUrl } from './usePendingDiscoveryUrl'

/** For pages that work with the browser's tabs. */
export function withBrowserProvider<Props extends object>(Component: ComponentType<Props>) {
  function PageOfBrowser(props: Props) {
    usePendingDiscoveryUrl()
    return <Component {...props} />
  }
  return function WithBrowserProvider(props: Props) {
    return (
      <DiscoveryBrowserProviderMirror>
        <PageOfBrowser {...props} />
      </DiscoveryBrowserProviderMirror>
    )
  }
}
