/*
 * Sets up a small example store: a current profile, profiles by id and a line of text derived from
 * the current one.
 */
import { createJotaiContext } from '../../createJotaiContext'

const { Provider, useContextData, contextAtom, contextAtomComputed, contextAtomMethod } = createJotaiContext()
export { Provider as ProviderJotaiContextDemo, useContextData as useDemoContextData, contextAtomMethod }

export type DemoProfile = { name: string; id: number }

const { atom: textAtom } = contextAtom('hello world')

export const { atom: demoProfileAtom, use: useDemoProfileAtom } = contextAtom<DemoProfile>({
  name: 'KK',
  id: 13,
})

/**
 * Each key has to equal the `id` of its profile, since lookups go by the key.
 */
export const { atom: demoProfilesMapAtom, use: useDemoProfilesMapAtom } = contextAtom<
  Readonly<Record<number, DemoProfile>>
>({
  13: { name: 'KK', id: 13 },
  1: { name: 'AA', id: 1 },
  15: { name: 'BB', id: 15 },
})

/**
 * Follows both atoms that it reads; the initial values give 'hello world:  name=KK id=13'.
 */
export const { atom: demoComputedAtom, use: useDemoComputedAtom } = contextAtomComputed((get) => {
  const { name, id } = get(demoProfileAtom())
  return `${get(textAtom())}:  name=${name} id=${id}`
})
