/*
 * Checks how long a context store lives and who shares it, by mounting roots, mirrors and wrapped
 * components and reading what they show. The small search button is the probe: it shows the key in
 * its store and appends an x on each press, so equal texts mean a shared store and a reset text
 * means a new one. Some tests let the tracked map mount the roots, others mount roots or call the
 * root hook themselves.
 */
import { act, render, renderHook, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { EJotaiContextStoreNames } from '@background/states/atoms'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import {
  HomeApprovalListProviderMirror as Mirror,
  HomeApprovalListRootProvider as Root,
  useApprovalListActions,
  useSearchKeyAtom,
  withApprovalListProvider,
} from './contexts/approvalList'
import { createContextStoreProviders } from './createContextStoreProviders'
import { createJotaiContext } from './createJotaiContext'
import { jotaiContextStore } from './jotaiContextStore'
import { JotaiContextRootProviders } from './JotaiContextRootProviders'
import { useJotaiContextRootStore } from './useJotaiContextRootStore'

const data = { storeName: EJotaiContextStoreNames.homeApprovalList }

function Search({ name = 'search' }: { name?: string }) {
  const [key] = useSearchKeyAtom()
  const actions = useApprovalListActions()
  return (
    <button type="button" aria-label={name} onClick={() => actions.current.updateSearchKey(`${key}x`)}>
      {key}
    </button>
  )
}

const press = (name: string) => act(() => screen.getByLabelText(name).click())
const read = (name: string) => screen.getByLabelText(name).textContent

it('shares a store among pages for as long as one of them is open', () => {
  const App = ({ pages }: { pages: string[] }) => (
    <>
      <JotaiContextRootProviders />
      {pages.map((name) => (
        <Mirror key={name}>
          <Search name={name} />
        </Mirror>
      ))}
    </>
  )
  const { rerender } = render(<App pages={['a', 'b']} />)
  press('a')
  expect(read('b')).toBe('x')
  // Page a goes and c comes in one render while b stays, so the store survives and the press on c
  // adds to the x already there.
  rerender(<App pages={['b', 'c']} />)
  press('c')
  expect(read('b')).toBe('xx')
  // With no mirror left the tracked entry goes, its root provider unmounts and the store is
  // removed.
  rerender(<App pages={[]} />)
  expect(jotaiContextStore.getStore(data)).toBeUndefined()
  rerender(<App pages={['a']} />)
  expect(read('a')).toBe('')
})

it('ends the store of a new kind with its last page, although nothing else names the kind', () => {
  const ofSwap = { storeName: EJotaiContextStoreNames.swap }
  // The root is looked up by store name in `rootProviders`, so making the providers here has to be
  // enough for it to be found.
  const { ProviderMirror } = createContextStoreProviders({ ...ofSwap, ...createJotaiContext() })
  const App = ({ isOpen }: { isOpen: boolean }) => (
    <>
      <JotaiContextRootProviders />
      {isOpen && <ProviderMirror />}
    </>
  )
  const { rerender } = render(<App isOpen />)
  expect(jotaiContextStore.getStore(ofSwap)).toBeDefined()
  rerender(<App isOpen={false} />)
  expect(jotaiContextStore.getStore(ofSwap)).toBeUndefined()
})

it('keeps a store until the last of its owners is gone, and then gives pages a new one', () => {
  const App = ({ owners }: { owners: number }) => (
    <>
      {Array.from({ length: owners }, (_, at) => (
        <Root key={at} />
      ))}
      <Mirror>
        <Search />
      </Mirror>
    </>
  )
  const { rerender } = render(<App owners={2} />)
  press('search')
  rerender(<App owners={1} />)
  expect(read('search')).toBe('x')
  rerender(<App owners={0} />)
  // The mirror stays mounted all the while, so it has to move to the new store by itself; the next
  // press shows that it both reads and writes there.
  expect(read('search')).toBe('')
  press('search')
  expect(read('search')).toBe('x')
})

it('keeps the store of a scene while another page uses more of it', () => {
  const dataOf = (accountSelectorInfo: { sceneUrl?: string; enabledNum: number[] }) => ({
    storeName: EJotaiContextStoreNames.accountSelector,
    accountSelectorInfo: { sceneName: EAccountSelectorSceneName.home, ...accountSelectorInfo },
  })
  const { result, rerender } = renderHook(useJotaiContextRootStore, {
    initialProps: dataOf({ enabledNum: [0] }),
  })
  const store = result.current
  // Slot 1 joins slot 0. A new store object here would lose what the scene had chosen.
  rerender(dataOf({ sceneUrl: '', enabledNum: [0, 1] }))
  expect(result.current).toBe(store)
})

it('gives each mount of a wrapped component a store of its own, and fails without any', () => {
  const Page = withApprovalListProvider(Search)
  render(
    <>
      <Page name="a" />
      <Page name="b" />
    </>,
  )
  press('a')
  expect([read('a'), read('b')]).toEqual(['x', ''])
  expect(() => renderHook(useSearchKeyAtom)).toThrow('useContextStore ERROR: store not initialized')
})
