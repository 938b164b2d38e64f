/*
 * Plays through an edit during which the saved entry changes underneath the open form. The name is
 * edited, the memo then goes from 111 to 222 from outside, and saving must send the new name
 * without any memo. Background calls are mocked just far enough for the address to count as valid.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { useEffect, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { renderPage } from '@kit/testing/renderPage'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { EntryForm } from './EntryForm'

/**
 * Taken before the spy replaces the method; otherwise the mock would call itself when it passes on
 * other calls.
 */
const ask = backgroundApiProxy.callBackground.bind(backgroundApiProxy)
const networkId = presetNetworksMap.cosmoshub.id
const address = 'cosmos1exchange'
const opened = { id: 'exchange', name: 'Exchange', address, networkId, memo: '111', isAllowListed: true }

/**
 * Set by an effect in `EditPage`, so it can be called only after the page has rendered.
 */
let correctMemo: (memo: string) => void

function EditPage() {
  const [memo, setMemo] = useState(opened.memo)
  useEffect(() => {
    correctMemo = setMemo
  }, [])
  const stored = { ...opened, memo }
  return (
    <Page>
      <EntryForm entry={stored} items={[stored]} networkIds={[networkId]} />
    </Page>
  )
}

test('a new name for a recipient doesn’t bring back the memo that another device has corrected', async () => {
  // The page stays open.
  const update = vi.fn((_change: unknown) => new Promise(() => undefined))
  vi.spyOn(backgroundApiProxy.backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceAddressBook.updateItem') return update(args[0])
    if (key === 'serviceAccountProfile.canSolveNames') return true
    if (key !== 'serviceAccountProfile.queryAddress') return ask(key, ...args)
    // Without a resolved address the save button would stay disabled.
    return { input: address, validStatus: 'valid', resolveAddress: address }
  })
  renderPage(EditPage)
  fireEvent.change(await screen.findByRole('textbox', { name: 'Name' }), { target: { value: 'My exchange' } })
  act(() => correctMemo('222'))
  const save = screen.getByRole('button', { name: 'Save' })
  // The address is checked asynchronously, and a click before that has finished would save
  // nothing.
  await waitFor(() => expect(save.getAttribute('aria-disabled')).not.toBe('true'))
  fireEvent.click(save)
  await waitFor(() => expect(update).toHaveBeenCalled())
  const change = { id: 'exchange', name: 'My exchange', updatedAt: expect.any(Number) }
  // Sending either 111 or 222 as the memo would fail here.
  expect(update).toHaveBeenCalledWith(change)
})
