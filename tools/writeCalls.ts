/**
 * Writes the types of all server calls into `src/net/calls.ts`. `npm start` runs it, so that they follow the protocol,
 * and `npm test` only compares, by `--check`. The file is committed, so that editors and the compiler need nothing else.
 * Calls that a client class defines itself are left out.
 */
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { areaCalls, isFieldReply, operationName } from '../src/net/derivedCalls';
import { LogicClient } from '../src/net/LogicClient';
import { TeamClient } from '../src/net/TeamClient';
import { type ApiRoute, serviceProto } from '../src/protocols';
import { schemaPath } from '../src/protocols/proto';
import * as records from '../src/protocols/records';
import type { PropertyNode, TypeNode } from '../src/protocols/schema';
import { giveUp, root } from './setup.mjs';

const FILE = 'src/net/calls.ts';
const BIOME = 'node_modules/@biomejs/biome/bin/biome';
/** Some records have two names. The first one is used. */
const recordNames = new Map<TypeNode, string>(
  Object.entries(records)
    .reverse()
    .map(([name, { node }]) => [node, name]),
);

/** Null for a type that the schema leaves open. */
function typeText(node: TypeNode): string | null {
  const name = recordNames.get(node);
  if (name) return `records.${name}`;
  if (node.type === 'Array') {
    const element = typeText(node.elementType);
    return element && `${element}[]`;
  }
  return ['Number', 'String', 'Boolean'].includes(node.type) ? node.type.toLowerCase() : null;
}

function operationText(route: ApiRoute): string {
  const request = serviceProto.types[schemaPath(route, 'Req')];
  const fields = request?.type === 'Interface' ? (request.properties ?? []) : [];
  const parameter = ({ name, type, optional }: PropertyNode) =>
    `${name}${optional ? '?' : ''}: ${typeText(type) ?? `Req<'${route}'>['${name}']`}`;
  const result = `${isFieldReply(route) ? 'Field' : 'Reply'}<'${route}'>`;
  return `${operationName(route)}(${fields.map(parameter).join(', ')}): ${result};`;
}

/** The types of the calls that the client class doesn't define itself. */
function callsOf(server: string, { prototype }: { prototype: object }): string {
  const derived = areaCalls(server).filter((route) => !Object.hasOwn(prototype, operationName(route)));
  return `${server}: {\n${derived.map(operationText).join('\n')}\n};`;
}

function callsText(): string {
  const input = [
    '// The types of the calls that `derivedCalls.ts` makes from `src/protocols/`.',
    '// Written by `tools/writeCalls.ts`. Do not edit.',
    `import type { Req } from '../protocols';`,
    `import type * as records from '../protocols/records';`,
    `import type { Field, Reply } from './derivedCalls';\n`,
    'export interface ServerCalls {',
    callsOf('logic', LogicClient),
    callsOf('team', TeamClient),
    '}',
  ].join('\n');
  const format = [join(root, BIOME), 'format', `--stdin-file-path=${FILE}`];
  return execFileSync(process.execPath, format, { cwd: root, input, encoding: 'utf8' });
}

const path = join(root, FILE);
const text = callsText();
if (!existsSync(path) || readFileSync(path, 'utf8') !== text) {
  if (process.argv.includes('--check'))
    giveUp(`${FILE} differs from the protocol. "npx tsx tools/writeCalls.ts" mends it: commit it too.`);
  writeFileSync(path, text);
  console.log(`${FILE} now has the calls of the protocol: commit it too`);
}
