import { HDKey } from '@scure/bip32'
import { p2pkh, p2sh, p2tr, p2wpkh } from '@scure/btc-signer'
import { ServerError } from '../../services/ServerError'
import type { ChainAccount } from '../LocalChain'
import { readScript, testNetwork } from './addresses'

export type OwnAddress = {
  address: string
  script: string
  /** From the root. Missing where only the address is known. */
  path?: string
}

type Kind = { purpose: number; pay: (key: Uint8Array) => { script: Uint8Array; address?: string } }

const taproot: Kind = { purpose: 86, pay: (key) => p2tr(key.subarray(1), undefined, testNetwork) }
const kindsByVersion = new Map<number, Kind>([
  [0x043587cf, { purpose: 44, pay: (key) => p2pkh(key, testNetwork) }],
  [0x044a5262, { purpose: 49, pay: (key) => p2sh(p2wpkh(key, testNetwork), testNetwork) }],
  [0x045f1cf6, { purpose: 84, pay: (key) => p2wpkh(key, testNetwork) }],
])
const hardened = 0x80000000

/** So many unused addresses follow the last used one. */
const gap = 20

/** Taproot keys look like legacy ones and come in a descriptor: "tr(KEY)", "tr([ORIGIN]KEY/<0;1>/*)". */
const readKey = (xpub: string): { node: HDKey; kind: Kind } => {
  const [, keyInDescriptor] = /^tr\((?:\[[^\]]*\])?(\w+)/.exec(xpub) ?? []
  for (const [version, kind] of kindsByVersion) {
    try {
      const node = HDKey.fromExtendedKey(keyInDescriptor ?? xpub, { public: version, private: 0 })
      return { node, kind: keyInDescriptor ? taproot : kind }
    } catch {
      // Of another kind.
    }
  }
  throw new ServerError({ code: 400, message: 'xpub is no extended public key of this network' })
}

/** Knows the addresses of accounts. */
export const createAccountBook = ({ isUsed }: { isUsed: (script: string) => boolean }) => {
  const known = new Map<string, { derive: (place: string) => OwnAddress; branches: OwnAddress[][] }>()
  const xpubByScript = new Map<string, string>()

  const openAccount = (xpub: string) => {
    const { node, kind } = readKey(xpub)
    const accountPath = `m/${kind.purpose}'/1'/${node.index % hardened}'`
    const derive = (place: string): OwnAddress => {
      const { script, address = '' } = kind.pay(node.derive(`m/${place}`).publicKey ?? new Uint8Array())
      const own = { address, script: Buffer.from(script).toString('hex'), path: `${accountPath}/${place}` }
      xpubByScript.set(own.script, xpub)
      return own
    }
    const account = { derive, branches: [[], []] }
    known.set(xpub, account)
    return account
  }

  const listOfXpub = (xpub: string): OwnAddress[] => {
    const { derive, branches } = known.get(xpub) ?? openAccount(xpub)
    return branches.flatMap((branch, number) => {
      const countUsed = () => branch.findLastIndex(({ script }) => isUsed(script)) + 1
      while (branch.length < countUsed() + gap) branch.push(derive(`${number}/${branch.length}`))
      return branch
    })
  }

  const listAddresses = ({ address, xpub }: ChainAccount): OwnAddress[] => {
    if (xpub) return listOfXpub(xpub)
    const script = readScript(address)
    return script ? [{ address, script }] : []
  }

  return {
    /** For receiving, then for change, up to the first ones that nobody has used. */
    listAddresses,
    /** Those of the account that an address belongs to, where it was asked about before. */
    listSiblings: (address: string): OwnAddress[] =>
      listAddresses({ address, xpub: xpubByScript.get(readScript(address) ?? '') }),
  }
}
