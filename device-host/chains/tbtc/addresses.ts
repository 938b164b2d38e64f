import { Address, OutScript } from '@scure/btc-signer'

/** Those of Bitcoin's test networks. */
export const testNetwork = { bech32: 'tb', pubKeyHash: 0x6f, scriptHash: 0xc4, wif: 0xef }

const texts = Address(testNetwork)

/** The script that pays the address, as hex; nothing for what is no address. */
export const readScript = (address: string): string | undefined => {
  try {
    return Buffer.from(OutScript.encode(texts.decode(address))).toString('hex')
  } catch {
    return undefined
  }
}

/** Nothing for scripts without an address, such as written texts. */
export const writeAddress = (script: string): string | undefined => {
  try {
    return texts.encode(OutScript.decode(Buffer.from(script, 'hex')))
  } catch {
    return undefined
  }
}
