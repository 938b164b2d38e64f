import { act, render, screen } from '@testing-library/react'
import { IntlProvider } from 'react-intl'
import { beforeEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import type { CameraProblem } from '@platform/ports/camera'
import { en } from '@shared/locale/en'
import { CameraView } from './CameraView'

beforeEach(() => vi.restoreAllMocks())

it.each<[problem: CameraProblem, isAllowed: boolean, triesAgain: boolean]>([
  ['taken', false, true],
  ['refused', true, true],
  // The browser would ask whoever has just said no.
  ['refused', false, false],
])('whoever comes back to a camera that was %s, allowed: %s', async (problem, isAllowed, triesAgain) => {
  const scan = vi.spyOn(platform.camera, 'scan').mockReturnValue(() => undefined)
  vi.spyOn(platform.camera, 'isAllowed').mockResolvedValue(isAllowed)
  let comeBack: () => void = () => undefined
  vi.spyOn(platform.appState, 'subscribe').mockImplementation((listener) => {
    comeBack = () => listener('active')
    return () => undefined
  })
  render(
    <IntlProvider locale="en" messages={en}>
      <CameraView />
    </IntlProvider>,
  )
  act(() => scan.mock.lastCall?.[0].onProblem(problem))
  const text = screen.getByRole('button', { name: 'Try again' })
  await act(async () => comeBack())
  // A second look while the camera opens.
  await act(async () => comeBack())
  expect(scan).toHaveBeenCalledTimes(triesAgain ? 2 : 1)
  expect(text.isConnected).toBe(true)
  if (!triesAgain) return
  act(() => scan.mock.lastCall?.[0].onOpen?.())
  expect(text.isConnected).toBe(false)
})
