import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { refreshNonces } from './refreshNonces'

afterEach(() => vi.restoreAllMocks())

it.each([
  ['the next free nonce, also for a site', { nonce: 5, hasNextNonce: true }, 6],
  ['the one that the site asked for', { nonce: 5 }, 5],
])('takes %s', async (_case, prepared, nonce) => {
  const answers: Record<string, unknown> = {
    'serviceNetwork.getVaultSettings': { nonceRequired: true },
    'serviceAccount.getAccount': { address: '0xa' },
    'serviceSend.getNextNonce': 6,
    'serviceSend.updateUnSignedTxBeforeSending': [{ encodedTx: {}, nonce: 6 }],
  }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) => answers[name])
  const unsignedTxs: UnsignedTx[] = [{ encodedTx: {}, ...prepared }]
  const account = { accountId: 'a', networkId: 'evm--1' }
  expect(await refreshNonces({ ...account, unsignedTxs })).toMatchObject([{ nonce }])
})
