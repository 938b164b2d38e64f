type Header = { name: string; value: string }

const withoutAncestors = (policies: string) =>
  policies
    .split(',')
    .map((policy) =>
      policy
        .split(';')
        .filter((directive) => !/^\s*frame-ancestors(\s|$)/i.test(directive))
        .join(';'),
    )
    .filter((policy) => policy.trim())
    .join(',')

/** The headers without what forbids frames, or nothing where nothing does. */
export const allowFrame = (headers: readonly Header[]): Header[] | undefined => {
  const allowed = headers.flatMap(({ name, value }) => {
    if (/^x-frame-options$/i.test(name)) return []
    if (!/^content-security-policy$/i.test(name)) return [{ name, value }]
    const rest = withoutAncestors(value)
    return rest ? [{ name, value: rest }] : []
  })
  const isSame =
    allowed.length === headers.length && allowed.every(({ value }, index) => value === headers[index].value)
  return isSame ? undefined : allowed
}
