/*
 * Checks that loopback addresses count as this machine, while network addresses and a missing one
 * do not.
 */
import { expect, it } from 'vitest';
import { isThisMachine } from './plugin';

it('tells this machine from others in the network', () => {
  const addresses = ['127.0.0.1', '::1', '::ffff:127.0.0.1', '192.168.1.27', '::ffff:192.168.1.27', 'fe80::1', undefined];
  expect(addresses.map(isThisMachine)).toEqual([true, true, true, false, false, false, false]);
});
