import { useEffect, useState } from 'react'
import { platform } from '@platform/index'

/** Not every browser can show sites within the wallet. Missing until it is known. */
export function useCanShowSites(): boolean | undefined {
  const [canShow, setCanShow] = useState<boolean>()
  useEffect(() => {
    void platform.webView.isSupported().then(setCanShow)
  }, [])
  return canShow
}
