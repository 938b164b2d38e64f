import { CommonActions } from '@react-navigation/native'
import { act, cleanup, render, renderHook, screen } from '@testing-library/react'
import { useEffect, useState } from 'react'
import { afterEach, expect, it } from 'vitest'
import { passwordAtom, passwordPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { NavigationContainer, rootNavigationRef, RootStackNavigator } from '@components/index'
import { ERootRoutes } from '@shared/routes'
import { usePromiseResult } from './usePromiseResult'
import { useRouteIsFocused } from './useRouteIsFocused'

afterEach(async () => {
  cleanup()
  await passwordPersistAtom.set(JOTAI_RESET)
})

let turn = 0
let change: (next: string) => void
let reload: () => Promise<void>

function HomePage() {
  const [asset, setAsset] = useState('ETH')
  const { result, run } = usePromiseResult(async () => `${asset} ${(turn += 1)}`, [asset], { initResult: '' })
  useEffect(() => {
    change = setAsset
    reload = run
  }, [run])
  return (
    <>
      <p>{result}</p>
      {useRouteIsFocused() && <i>in front</i>}
    </>
  )
}

const CoveringPage = () => null
const config = [
  { name: ERootRoutes.Main, component: HomePage, initialRoute: true },
  { name: ERootRoutes.Modal, component: CoveringPage, type: 'modal' as const },
]
const isInFront = () => screen.queryByText('in front') !== null

it('loads for the page in front, and catches up when the page is back', async () => {
  turn = 0
  render(
    <NavigationContainer>
      <RootStackNavigator config={config} />
    </NavigationContainer>,
  )
  expect(await screen.findByText('ETH 1')).toBeTruthy()
  await act(async () => change('BNB'))
  expect(screen.getByText('BNB 2')).toBeTruthy()

  await act(async () => rootNavigationRef.dispatch(CommonActions.navigate(ERootRoutes.Modal)))
  expect(isInFront()).toBe(false)
  await act(async () => change('SOL'))
  await act(() => reload())
  expect(turn).toBe(2)
  await act(async () => rootNavigationRef.goBack())
  expect([isInFront(), screen.getByText('SOL 3').textContent]).toEqual([true, 'SOL 3'])

  await act(() => passwordPersistAtom.set((password) => ({ ...password, isPasswordSet: true })))
  expect(isInFront()).toBe(false)
  await act(() => passwordAtom.set((password) => ({ ...password, unLock: true })))
  expect([isInFront(), turn]).toEqual([true, 3])
})

it('works on the lock page, which is no page of the navigation', async () => {
  await passwordAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set((password) => ({ ...password, isPasswordSet: true }))
  const { result } = renderHook(() => usePromiseResult(async () => 'there', []))
  await act(async () => undefined)
  expect(result.current).toMatchObject({ result: 'there', isLoading: undefined })
})
