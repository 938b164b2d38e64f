import { memoize } from '@shared/helpers/memoize'
import { dropUnseenMarks } from './cleanTokenText'

/** Letters of other alphabets that are drawn like Latin ones, and Latin ones with a stroke or as small capitals. */
const lookalikes: Record<string, string> = {
  A: 'АΑᎪꓮᴀⱭⲀȺᗩ',
  B: 'ВΒᏴꓐʙЬⲂɃᗷ',
  C: 'СϹᏟꓚᴄⲤȻᑕ',
  D: 'ᎠꓓᴅԀĐÐƉᗪ',
  E: 'ЕΕ€ᎬꓰᴇɆЄƐⲈᗴ',
  F: 'ꓝꜰҒƑ',
  G: 'ᏀꓖɢꞬǤԌ',
  H: 'НΗᎻꓧʜⲎĦҺՀᕼ',
  I: 'ІΙӀ1L|ꓲᏞꓡꞮʟⲒƗŁǀᒪ',
  J: 'ЈͿᎫꓙᴊɈᒍ',
  K: 'КΚᏦꓗᴋⲔҚ',
  M: 'МΜᎷꓟᴍⲘϺᗰ',
  N: 'ΝꓠɴⲚՈᑎ',
  O: 'ОΟ0ꓳՕᴏⲞØӨዐ',
  P: 'РΡᏢꓑᴘⲢᑭ',
  Q: 'ԚԶ',
  R: 'ꓣƦɌГᎡᏒᖇ',
  S: 'Ѕ$5ᏚꓢꜱꞨՏᔕ',
  T: 'ТΤ₮ᎢꓔᴛⲦŦƬҬ丅ㄒ',
  U: 'ՍꓴᴜɄሀᑌ',
  V: 'ᏙꓦᴠѴᐯ',
  W: 'ԜᎳꓪᴡѠⱲᗯ',
  X: 'ХΧꓫⲬҲ',
  Y: 'УΥꓬʏⲨɎҮ丫',
  Z: 'ΖᏃꓜᴢƵⱫ',
}

const getLatin = memoize(
  () =>
    new Map(
      Object.entries(lookalikes).flatMap(([letter, others]) => [...others].map((other) => [other, letter])),
    ),
)

/** The same text for all that look alike, in any case, with accents and signs or without. */
export function foldLookalikes(text: string): string {
  const latin = getLatin()
  return [
    ...dropUnseenMarks(text)
      .normalize('NFKD')
      .replace(/^\P{L}+/u, '')
      .toUpperCase(),
  ]
    .map((letter) => latin.get(letter) ?? letter)
    .join('')
    .replaceAll(/[^\p{L}\p{N}]/gu, '')
}
