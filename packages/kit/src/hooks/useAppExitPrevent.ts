import { useEffect } from 'react'
import { Dialog, rootNavigationRef, type DialogInstance } from '@components/index'
import { platform } from '@platform/index'

type AppExitPreventOptions = {
  title: string
  message: string
  /** Asks also when Back on the first page would leave the app. */
  shouldPreventExitOnAndroid?: boolean
}

/** Asks before the user leaves the app, for as long as the component is mounted. */
export function useAppExitPrevent(options: AppExitPreventOptions): void {
  const { title, message, shouldPreventExitOnAndroid = false } = options

  useEffect(() => {
    const letGo = platform.appExit.hold()
    if (!shouldPreventExitOnAndroid) return letGo

    let question: DialogInstance | undefined
    const ignoreBack = platform.backKey.subscribe(() => {
      if (rootNavigationRef.canGoBack()) return false
      question = Dialog.show({ title, description: message, onConfirm: leave })
      return true
    })
    const end = () => {
      ignoreBack()
      letGo()
      // It would cover how the work ended.
      void question?.close()
    }
    function leave() {
      end()
      platform.appExit.leave()
    }
    return end
  }, [title, message, shouldPreventExitOnAndroid])
}
