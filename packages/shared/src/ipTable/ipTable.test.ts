/*
 * Checks the two halves of the IP table: taking in a fetched, signed table, and choosing an
 * address for a host. The first half signs a table with a throwaway key, merges it into a stored
 * one and then tampers with it. The second half replaces the hooks of the shared `requestHelper`
 * before each call, so no settings or table come from a real store in the table-driven cases.
 */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { requestHelper } from '@shared/request/requestHelper'
import { Wallet } from 'ethers'
import { afterAll, describe, expect, it } from 'vitest'
import { DEFAULT_IP_TABLE_CONFIG } from './DEFAULT_IP_TABLE_CONFIG'
import { selectIpForHost } from './getSelectedIpForHost'
import type { IpTableConfig, IpTableState } from './IpTableConfig'
import { mergeIpTableConfigs } from './mergeIpTableConfigs'
import { verifyIpTableConfigSignature } from './verifyIpTableConfigSignature'

/**
 * `provider` tells apart entries with the same address, so a merged table shows which side an
 * entry came from.
 */
const endpoint = (ip: string, provider = 'fetched') => ({ ip, provider, region: 'GLOBAL', weight: 1 })
const signer = Wallet.createRandom()

/** Signed by the tool that signs the real ones. */
const sign = (table: IpTableConfig): IpTableConfig => {
  // A fresh folder for each call keeps parallel runs from overwriting each other's file.
  const folder = mkdtempSync(join(tmpdir(), 'ip-table-'))
  const file = join(folder, 'table.json')
  writeFileSync(file, JSON.stringify(table))
  const env = { ...process.env, IP_TABLE_SIGNING_KEY: signer.privateKey }
  // The script's path is relative, so the tests must run from the folder that holds `scripts`. A
  // failing script throws here.
  execFileSync(process.execPath, ['scripts/signIpTable.mjs', file], { env })
  const signed = JSON.parse(readFileSync(file, 'utf8'))
  rmSync(folder, { recursive: true })
  return signed
}

/**
 * Carries no signature, which is fine for a base: merging verifies the incoming table only.
 */
const stored: IpTableConfig = {
  version: 1,
  ttl_sec: 1,
  generated_at: '',
  domains: {
    'a.example': { endpoints: [endpoint('10.0.0.1', 'stored')] },
    'c.example': { endpoints: [endpoint('10.0.0.3', 'stored')] },
  },
}

describe('a fetched table', () => {
  const fetched = sign({
    version: 2,
    ttl_sec: 60,
    generated_at: '2026-01-01T00:00:00.000Z',
    domains: {
      'b.example': { endpoints: [endpoint('10.0.0.2')] },
      'a.example': { endpoints: [endpoint('10.0.0.4'), endpoint('10.0.0.1')] },
    },
  })

  it('adds what is new and removes nothing', () => {
    expect(mergeIpTableConfigs(stored, fetched, signer.address)).toEqual({
      ...fetched,
      domains: {
        'a.example': { endpoints: [endpoint('10.0.0.1', 'stored'), endpoint('10.0.0.4')] },
        'b.example': { endpoints: [endpoint('10.0.0.2')] },
        'c.example': { endpoints: [endpoint('10.0.0.3', 'stored')] },
      },
    })
  })

  it('is refused when a byte of it differs from what its signer signed', () => {
    const text = JSON.stringify(fetched)
    // Each entry spoils one thing. In `signature` the last digit becomes b if it was c and c
    // otherwise, so it differs whatever the key was. `0x12` is one byte instead of 65, which makes
    // the recovery throw and the check answer false.
    const forged: Record<string, IpTableConfig> = {
      address: JSON.parse(text.replace('10.0.0.4', '10.0.0.5')),
      signature: JSON.parse(text.replace(/(.)(?="})/, (digit) => (digit === 'c' ? 'b' : 'c'))),
      unsigned: { ...fetched, signature: '' },
      unreadable: { ...fetched, signature: '0x12' },
    }
    for (const [name, table] of Object.entries(forged)) {
      expect([name, verifyIpTableConfigSignature(table, signer.address)]).toEqual([name, false])
      expect(() => mergeIpTableConfigs(stored, table, signer.address)).toThrow('not signed')
    }
    // The built-in signer is another one.
    expect(verifyIpTableConfigSignature(fetched)).toBe(false)
    expect(verifyIpTableConfigSignature(DEFAULT_IP_TABLE_CONFIG)).toBe(true)
  })
})

describe('the address for a host', () => {
  // A copy, because `requestHelper` is one shared object that the overrides change.
  const hooksBefore = { ...requestHelper }
  afterAll(() => requestHelper.overrideMethods(hooksBefore))

  const strict = { forceIpTableStrict: true }
  const chosen = { selections: { 'a.example': '10.0.0.9' } }
  const domainChosen = { selections: { 'a.example': '' } }

  it.each<[string | null, string, IpTableState['runtime'], object?]>([
    ['10.0.0.9', 'wallet.a.example', chosen],
    [null, 'wallet.a.example', chosen, { disableIpTableInProd: true }],
    [null, 'wallet.a.example', { ...chosen, enabled: false }],
    [null, 'wallet.a.example', domainChosen],
    ['10.0.0.1', 'wallet.a.example', domainChosen, strict],
    [null, 'wallet.a.example', undefined],
    ['10.0.0.1', 'wallet.a.example', undefined, strict],
    [null, 'wallet.unlisted.example', undefined, strict],
    [null, 'localhost', chosen, strict],
  ])('is %s for %s with %j and %j', async (ip, host, runtime, settings = {}) => {
    requestHelper.overrideMethods({
      ...hooksBefore,
      // Developer mode is off in every case, yet the settings must count.
      getDevSettingsPersistAtom: async () => ({ enabled: false, settings }),
      getIpTableConfig: async () => ({ config: stored, runtime }),
    })
    // The memoized `getSelectedIpForHost` would repeat the first answer for the same host in the
    // following cases.
    expect(await selectIpForHost(host)).toBe(ip)
  })

  it('is none when the table cannot be read', async () => {
    requestHelper.overrideMethods({
      ...hooksBefore,
      getIpTableConfig: () => Promise.reject(new Error('broken')),
    })
    expect(await selectIpForHost('wallet.a.example')).toBeNull()
  })
})
