import { beforeAll } from 'vitest'
import * as atoms from '@background/states/atoms'
import { JotaiCrossAtom } from '@background/states/JotaiCrossAtom'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'

/** Test files of one process share the global state. What one has set is no business of the next. */
beforeAll(async () => {
  const all = Object.values<unknown>(atoms).filter((atom) => atom instanceof JotaiCrossAtom)
  await Promise.all(all.filter(({ name }) => name).map((atom) => atom.set(JOTAI_RESET)))
})
