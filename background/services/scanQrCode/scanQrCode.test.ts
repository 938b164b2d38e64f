/*
 * Checks how one shared scan service reads texts: which type it gives them, which data it takes
 * out, and that the text itself comes back as `raw`. The table runs single links through `parse`,
 * which offers every handler; the next test calls the service without handlers. The last test
 * feeds an animated code part by part. There the service remembers parts between calls, so the
 * order of the reads is what is being tested.
 */
import { expect, it } from 'vitest'
import { PARSE_HANDLER_NAMES } from '@shared/constants/qrCodeHandlers'
import { EQRCodeHandlerType as Type } from '@shared/enums/qrCode'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createUrEncoder } from '@shared/ur/createUrEncoder'
import { createTestBackground } from '../../testing/createTestBackground'

const { serviceScanQRCode } = createTestBackground().backgroundApi
/**
 * The handlers are passed with each call, since without them the service recognises neither an
 * address nor a link's meaning, as the second test shows.
 */
const parse = (text: string) => serviceScanQRCode.parse(text, { handlers: PARSE_HANDLER_NAMES.all })

const { btc, eth, sol, sui } = presetNetworksMap
const coin = '175tWpb8K1S7NmH4Zx6rewF9WQrcZv245W'
const friend = '0x8e23ee67d1332ad560396262c48ffbb01f93d052'
/**
 * It differs from `friend` so that a transfer row shows which is which: the contract before the
 * slash must come out as `tokenAddress`, the `address` parameter as the one to pay.
 */
const token = '0x89205a3a3b2a69de6dbf7f01ed13b2108b2c43e7'
const mint = 'EPjFWdd5AufqSSqeM2qN1xzybapC8G4wEGGkZwyTDt1v'
const solanaFriend = 'mvines9iiHiQTysrwkJjGf2gb9Ex9jXJX8ns3qwf2kN'
/**
 * 32 bytes, written as 64 hex digits after the 0x.
 */
const suiFriend = `0x${'a1'.repeat(32)}`

// A row lists just the fields that matter to it, so `{}` pins the type alone. Amounts keep the
// form of their chain: 20.3 for bitcoin is a number in coins, while 2.014e18 for ethereum becomes
// the string of 2014 and fifteen zeros, in the smallest unit. The bitcoin amount 0.000000001 is
// refused because it has nine decimals and the coin has eight.
it.each<[text: string, type: Type, data: object]>([
  // The examples of the standards.
  [`bitcoin:${coin}`, Type.BITCOIN, { address: coin, amount: undefined, paramList: {}, network: btc }],
  [`BITCOIN:${coin}?amount=20.3&label=Luke-Jr`, Type.BITCOIN, { amount: 20.3, label: 'Luke-Jr' }],
  [
    `bitcoin:${coin}?amount=50&label=Luke-Jr&message=Donation%20for%20project%20xyz`,
    Type.BITCOIN,
    { amount: 50, message: 'Donation for project xyz' },
  ],
  [
    `bitcoin:${coin}?somethingyoudontunderstand=50&somethingelseyoudontget=999`,
    Type.BITCOIN,
    { paramList: { somethingyoudontunderstand: '50', somethingelseyoudontget: '999' } },
  ],
  [`bitcoin:${coin}?req-somethingyoudontunderstand=50`, Type.UNKNOWN, {}],
  [
    'ethereum:0xfb6916095ca1df60bb79Ce92ce3ea74c37c5d359?value=2.014e18',
    Type.ETHEREUM,
    {
      address: '0xfb6916095ca1df60bb79Ce92ce3ea74c37c5d359',
      id: '1',
      value: '2014000000000000000',
      network: eth,
    },
  ],
  [
    `ethereum:${token}/transfer?address=${friend}&uint256=1`,
    Type.ETHEREUM,
    { address: friend, tokenAddress: token, uint256: '1', value: undefined },
  ],
  [
    `solana:${solanaFriend}?amount=0.01&spl-token=${mint}&label=Michael`,
    Type.SOLANA,
    { address: solanaFriend, tokenAddress: mint, amount: '0.01', label: 'Michael', network: sol },
  ],
  // Amounts in other words than plain decimals, and more decimals than there are.
  ...['0x10', '1e3', '-1', 'much', '0.000000001'].map((amount): [string, Type, object] => [
    `bitcoin:${coin}?amount=${amount}`,
    Type.UNKNOWN,
    {},
  ]),
  [`bitcoin://${coin}`, Type.UNKNOWN, {}],
  [`ethereum:${friend}@999999?value=1.5`, Type.UNKNOWN, {}],
  [`ethereum:${friend}?value=1e99`, Type.UNKNOWN, {}],
  [`ethereum:pay-${friend}@999999`, Type.ETHEREUM, { address: friend, id: '999999', network: undefined }],
  // Each would pay the contract itself.
  [`ethereum:${token}/approve?address=${friend}&uint256=1`, Type.UNKNOWN, {}],
  [`ethereum:${token}/transfer?uint256=1`, Type.UNKNOWN, {}],
  [`ethereum:${token}/transfer?address=${token}&uint256=1`, Type.UNKNOWN, {}],
  // Each asks for a token, not for as many of the chain's coin.
  [`ethereum:${friend}?token=USDT&amount=20`, Type.UNKNOWN, {}],
  [`ethereum:${friend}?contractAddress=${token}&value=20e18`, Type.UNKNOWN, {}],
  [`solana:${solanaFriend}?amount=20&token=USDC`, Type.UNKNOWN, {}],

  [`sui:${suiFriend}`, Type.SUI, { address: suiFriend, network: sui }],
  [
    `sui:0x2::sui::SUI/transfer?address=${suiFriend}`,
    Type.SUI,
    { address: suiFriend, tokenAddress: '0x2::sui::SUI' },
  ],
  ['sui:0x2::sui::SUI/transfer?address=nobody', Type.UNKNOWN, {}],
  ['wc:topic@2?symKey=k', Type.WALLET_CONNECT, { version: '2', wcUri: 'wc:topic@2?symKey=k' }],
  [
    'kelvra-wallet://wc?uri=wc%3Atopic%402%3FsymKey%3Dk',
    Type.WALLET_CONNECT,
    { version: '2', wcUri: 'wc:topic@2?symKey=k' },
  ],
  ['kelvra-wallet://migrate/there', Type.MIGRATE, { address: 'there' }],
  [
    'kelvra-wallet://cross_device_transfer/?code=A1&server=s',
    Type.VUDAD_TRANSFER,
    { code: 'A1', server: 's' },
  ],
  ['kelvra-wallet://cross_device_transfer/?server=s', Type.DEEPLINK, { urlSchema: 'kelvra-wallet' }],
  [
    'https://app.kelvra.example/url-account/eth/0x1',
    Type.URL_ACCOUNT,
    { networkId: 'eth', address: '0x1', origin: 'https://app.kelvra.example' },
  ],
  ['https://app.kelvra.example/url-account/nosuch/0x1', Type.URL, {}],
  ['https://go.kelvra.example/market/tokens/bitcoin', Type.MARKET_DETAIL, { coinGeckoId: 'bitcoin' }],
  // Shared from the page of a network's coin, which has no address.
  [
    'https://app.kelvra.example/market/token/eth/?isNative=true',
    Type.MARKET_DETAIL,
    { network: 'eth', tokenAddress: '' },
  ],
  ['https://other.example/market/token/eth/0xa', Type.URL, {}],
  ['https://app.kelvra.example/reward-center', Type.REWARD_CENTER, {}],
  ['https://app.kelvra.example/reward-center/', Type.URL, {}],
  ['https://other.example/reward-center', Type.URL, { origin: 'https://other.example' }],
  ['solana:https%3A%2F%2Fshop.example%2Fpay', Type.UNKNOWN, { urlSchema: 'solana' }],
  ['httpx://other.example/', Type.UNKNOWN, { urlSchema: 'httpx' }],
  ['tron:TAUN6FwrnwwmaEqYcckffC7wYmbaS6cBiX', Type.UNKNOWN, { urlSchema: 'tron' }],
])('reads %s as %s', async (text, type, data) => {
  // Fields beyond those of the row are allowed, but `raw` must equal the scanned text even where
  // the data is decoded from it.
  expect(await parse(text)).toMatchObject({ type, data, raw: text })
})

it('looks for nothing but what it is asked for', async () => {
  // An address alone has no scheme to take apart, so the data is the text itself.
  expect(await serviceScanQRCode.parse(friend)).toEqual({ type: Type.UNKNOWN, data: friend, raw: friend })
  const link = await serviceScanQRCode.parse('wc:topic@2')
  // A link is still split into its parts, though nothing says that it belongs to WalletConnect.
  expect(link).toMatchObject({ type: Type.UNKNOWN, data: { urlSchema: 'wc' } })
})

it('puts an animated code together, until the next scan begins', async () => {
  const ur = { type: 'bytes', cbor: new Uint8Array(100).fill(7) }
  // Three parts of at most 30 bytes hold 90, so these 100 bytes take four.
  const encoder = createUrEncoder({ ur, maxFragmentLength: 30, firstSeqNum: 0 })
  const texts = Array.from({ length: 4 }, () => encoder.nextPart())
  // Gives undefined for a text that isn't read as an animated code, which then fails the
  // comparison.
  const read = async (text: string) => {
    const { type, data } = await parse(text)
    return type === Type.ANIMATION_CODE ? data : undefined
  }
  // What the device showed before.
  const earlier = { type: 'bytes', cbor: new Uint8Array(200) }
  // Leaves another code unfinished. The first part of the new one must push it out, or the
  // progress below would count parts of both.
  await read(createUrEncoder({ ur: earlier, maxFragmentLength: 30, firstSeqNum: 0 }).nextPart())
  // One part of four is 0.25. The list of parts stays empty here and is filled once the code is
  // whole.
  expect(await read(texts[0])).toMatchObject({ partSize: 4, partIndexes: [0], progress: 0.25, parts: [] })
  // A camera sees the same picture many times. It counts once, so the progress isn't 0.5.
  expect(await read(texts[0])).toMatchObject({ progress: 0.25 })
  for (const text of texts.slice(1, 3)) await read(text)
  const whole = await read(texts[3])
  // The bytes come back as hex, a hundred times 07, and the part that was read twice is listed
  // once.
  expect(whole).toMatchObject({
    progress: 1,
    parts: texts,
    fullUr: { type: 'bytes', cbor: '07'.repeat(100) },
  })

  // The single code below has to be whole by itself, without help from the four parts collected
  // above.
  await serviceScanQRCode.resetAnimationData()
  const single = whole?.fullData ?? ''
  // One piece has no sequence numbers between the type and the payload. Capitals let a QR code use
  // its denser alphanumeric mode.
  expect(single).toMatch(/^UR:BYTES\/[A-Z]+$/)
  // `partSize` is 0 and not 1 for a code in one piece, so its progress can't be worked out as a
  // share of the parts.
  expect(await read(single)).toMatchObject({ partSize: 0, progress: 1, fullData: single })
})
