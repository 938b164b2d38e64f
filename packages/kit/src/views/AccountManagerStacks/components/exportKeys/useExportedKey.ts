import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { tryWithToast } from '@kit/utils/tryWithToast'

type KeyQuery = Parameters<typeof backgroundApiProxy.serviceAccount.exportAccountKeysByType>[0]

/** A key that is there only while it is shown. It is asked for, and the password with it, each time. */
export function useExportedKey(query: KeyQuery) {
  const [shown, setShown] = useState<{ key: string; query: string }>()
  const visit = useRef(0)
  const queryText = JSON.stringify(query)
  const key = shown?.query === queryText ? shown?.key : undefined

  useFocusEffect(
    useCallback(
      () => () => {
        visit.current += 1
        setShown(undefined)
      },
      [],
    ),
  )
  /** Not for somebody who has left meanwhile. */
  const withKey = (use: (text: string) => unknown) =>
    tryWithToast(async () => {
      const { current } = visit
      const text = key ?? (await backgroundApiProxy.serviceAccount.exportAccountKeysByType(query))
      if (current === visit.current) await use(text)
    })
  return {
    key,
    withKey,
    show: () => withKey((text) => setShown({ key: text, query: queryText })),
    hide: () => setShown(undefined),
  }
}
