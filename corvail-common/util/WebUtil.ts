/** Each key with its values in their order; one without "=" has none. */
export type QueryParams = Record<string, (string | undefined)[]>;

let params: QueryParams | undefined;

/** The parameters of the page's address, as it was when they were first asked for. */
export class WebUtil {
  static getQueryParams(): QueryParams {
    return (params ??= parse(location.search.slice(1)));
  }

  /** Null for a key that the address doesn't have. */
  static getQueryFor(key: string, index = 0): string | null | undefined {
    const values = WebUtil.getQueryParams()[key];
    return values ? values[index] : null;
  }
}

function parse(query: string): QueryParams {
  // Keys come from outside, so there must be no prototype for them to reach.
  const result: QueryParams = Object.create(null);
  for (const item of query.split('&')) {
    const [key, value] = item.split('=');
    (result[key] ??= []).push(value === undefined ? undefined : decode(value));
  }
  return result;
}

/** What isn't encoded properly stays as it is. */
function decode(value: string): string {
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}
