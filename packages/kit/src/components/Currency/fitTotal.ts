/** Lets a long total shrink, so that all of it can be seen on a small phone, with so many points beside it. */
export function fitTotal(value: string, besides: number) {
  const { length } = value.split('.')[0]
  const written = length + Math.floor((length - 1) / 3) + '$.00'.length
  return `calc(min(32px, (100vw - ${besides}px) / ${written} / 0.56))` as const
}
