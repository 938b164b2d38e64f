import { StackActions } from '@react-navigation/native'
import { act, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { rootNavigationRef } from '@components/index'
import { appState } from '@kit/testing/appState'
import { renderPages } from '@kit/testing/renderPage'
import { wait } from '@shared/helpers/timingHelpers'
import { ERootRoutes } from '@shared/routes'
import { useIsLate } from './useIsLate'

const Answer = () => <p>{useIsLate(true, 50) ? 'No answer yet' : 'Loading'}</p>
const OtherPage = () => null

test.each([
  {
    place: 'on another page',
    leave: () => rootNavigationRef.dispatch(StackActions.push(ERootRoutes.Gallery)),
    comeBack: () => rootNavigationRef.dispatch(StackActions.pop()),
  },
  {
    place: 'in another app',
    leave: () => appState.change('background'),
    comeBack: () => appState.change('active'),
  },
])('nothing gets late while the user is $place', async ({ leave, comeBack }) => {
  renderPages([
    { name: ERootRoutes.Main, component: Answer, initialRoute: true },
    { name: ERootRoutes.Gallery, component: OtherPage },
  ])
  await screen.findByText('Loading')
  await act(async () => leave())
  await act(() => wait(100))
  expect(screen.queryByText('Loading')).not.toBeNull()
  await act(async () => comeBack())
  await screen.findByText('No answer yet')
})
