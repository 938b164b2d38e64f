/*
 * Builds example transactions for several chains, has the simulated device sign them and prints
 * what came of it. First it asks for the addresses and keys of the example phrase and collects
 * them in out, each under a short name. The TON, CKB and Kaspa steps read the device's own address
 * from there, so the addresses have to come first. The runner records in shown each question put
 * to the owner, and both collections are printed at the end. The test passes as long as nothing
 * throws.
 */
import { it } from 'vitest'
import { writeMessage } from '@chains/fil/core/message'
import { readEncodedTx } from '@chains/fil/transactions/encodedTx'
import { createWalletTransferV4 } from '@chains/ton/transactions/walletTransfer'
import { writeBagOfCells, readBagOfCellsText } from '@chains/ton/cells/bagOfCells'
import { encodeComment } from '@chains/ton/messages/comment'
import { writeRawTx } from '@chains/ckb/transactions/writeTx'
import { getSignedWitnesses, emptyWitness } from '@chains/ckb/core/signTx'
import { readAddress } from '@chains/ckb/addresses/ckbAddress'
import { genesisHashes } from '@chains/dot/core/genesisHashes'
import { readAddress as readDot } from '@chains/dot/addresses/dotAddress'
import { toOutput } from '@chains/kaspa/transactions/kaspaTx'
import { compact, u32 } from '@polkadot-api/substrate-bindings'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { createMethodRunner } from './createMethodRunner'
import { chainMethods as m } from '@hardware-sdk/core/methods/index'
const { bytesToHex, hexToBytes } = bytesHelpers
it('x', async () => {
  const { run, shown } = createMethodRunner()
  const out: Record<string, unknown> = {}
  // Keeps the whole result and not just its address, which is why later lines read
  // out.ton.address.
  const addr = async (name: string, M: any, params: object) => { out[name] = await run(M, params as never) }
  await addr('fil', m.filecoinGetAddress, { path: "m/44'/461'/0'/0/0" })
  await addr('dot', m.polkadotGetAddress, { path: "m/44'/354'/0'/0'/0'", prefix: '0', network: 'polkadot' })
  await addr('kaspa', m.kaspaGetAddress, { path: "m/44'/111111'/0'/0/0", useTweak: false })
  await addr('nexa', m.nexaGetAddress, { path: "m/44'/29223'/0'/0/0" })
  await addr('nostr', m.nostrGetPublicKey, { path: "m/44'/1237'/0'/0/0" })
  await addr('ckb', m.nervosGetAddress, { path: "m/44'/309'/0'/0/0", network: 'ckb' })
  await addr('ton', m.tonGetAddress, { path: "m/44'/607'/0'" })
  await addr('bfc', m.benfenGetAddress, { path: "m/44'/728'/0'/0'/0'" })
  await addr('bfcp', m.benfenGetPublicKey, { path: "m/44'/728'/0'/0'/0'" })
  const From = 'f1qode47ievxlxzk6z2viuovedabmn3tq6t57uqhq'
  // Value is 5 FIL, counted in units of 10^-18. As a string it can go above
  // Number.MAX_SAFE_INTEGER.
  const fil = readEncodedTx({ From, To: 'f17uoq6tp427uzv7fztkbsnn64iwotfrristwpryy', Value: '5000000000000000000', Nonce: 1, Method: 0, GasLimit: 1000000, GasFeeCap: '2000000000', GasPremium: '1' })
  out.filTx = bytesToHex(writeMessage(fil))
  const dot = presetNetworksMap.dot
  const friend = 'cc'.repeat(32)
  // The parts follow each other without separators, so their order and widths matter. Compact
  // numbers grow with their value: 1n takes the single byte 0x04, while u32.enc(1) takes four, 01
  // 00 00 00.
  const payload = Uint8Array.from([5, 3, 0, ...hexToBytes(friend), ...compact.enc(50_000_000_000n), 0x15, 0, ...compact.enc(1n), ...compact.enc(0n), 0, ...u32.enc(1), ...u32.enc(2), ...hexToBytes(genesisHashes[dot.id]), ...hexToBytes('ab'.repeat(32)), 0])
  out.dotTx = bytesToHex(payload)
  const address = (out.ton as any).address
  // The amount is 5 TON, counted in nanotons. The ü of the comment takes two bytes in UTF-8, so
  // the text has more bytes than letters.
  out.tonTx = bytesToHex(writeBagOfCells(createWalletTransferV4({ sequenceNo: 1, validUntil: 1_800_000_000, messages: [{ address: 'UQAYZ-rchbaHK4IUkCvcyl3V8spcAnO8IBRCNvS3are-CbyQ', amount: 5_000_000_000n, body: readBagOfCellsText(encodeComment('Grüezi')) }] })))
  const lockOf = (text: string) => { const a = readAddress(text); if ('lock' in a) return a.lock; throw new Error() }
  // Each output has 0x2540be400 shannons, which is 10,000,000,000 or 100 CKB. The second goes back
  // to the device's own address, as change would. outputsData has an entry for each output, and
  // witnesses one for the single input.
  const tx = { version: '0x0', cellDeps: [], headerDeps: [], inputs: [{ since: '0x0', previousOutput: { txHash: `0x${'ab'.repeat(32)}`, index: '0x0' } }], outputs: [{ capacity: '0x2540be400', lock: lockOf('ckb1qyqt8xaupvm8837nv3gtc9x0ekkj64vud3jqfwyw5v') }, { capacity: '0x2540be400', lock: lockOf((out.ckb as any).address) }], outputsData: ['0x', '0x'], witnesses: [emptyWitness] }
  out.ckbTx = bytesToHex(writeRawTx(tx)); out.ckbW = bytesToHex(getSignedWitnesses(tx))
  // Only the script is kept, so the amount doesn't matter.
  out.kaspaOwn = toOutput({ address: (out.kaspa as any).address, amount: 0n }).script
  await run(m.filecoinSignTransaction, { path: "m/44'/461'/0'/0/0", rawTx: out.filTx as string })
  await run(m.polkadotSignTransaction, { path: "m/44'/354'/0'/0'/0'", rawTx: out.dotTx as string, network: 'polkadot', prefix: '0' })
  await run(m.tonSignTransaction, { path: "m/44'/607'/0'", rawTx: out.tonTx as string })
  await run(m.nervosSignTransaction, { path: "m/44'/309'/0'/0/0", rawTx: out.ckbTx as string, witnessHex: out.ckbW as string, network: 'ckb' })
  console.log(JSON.stringify(out, null, 1)); console.log(JSON.stringify(shown, null, 1))
})
