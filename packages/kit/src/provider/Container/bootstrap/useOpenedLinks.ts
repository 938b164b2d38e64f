import { useEffect } from 'react'
import { handleDeepLinkUrl } from '@kit/utils/handleDeepLinkUrl'
import { platform } from '@platform/index'

/** Follows the app's own links, wherever they were opened. */
export function useOpenedLinks(): void {
  useEffect(() => platform.links.subscribe((url) => void handleDeepLinkUrl({ url })), [])
}
