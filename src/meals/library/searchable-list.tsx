import { type ReactNode, useState } from 'react';
import { findByName } from '@/i18n/find-by-name';
import { he } from '@/i18n/he';
import { Button, Later, Stack, StateView, space, TextField } from '@/ui';

type TopFirstProps = { atOnce?: number; children: readonly ReactNode[] };

/** Nobody waits for the cards further down: the first ones are drawn before them. */
export function TopFirst({ atOnce = 2, children }: TopFirstProps) {
  return (
    <Stack gap={space.lg}>
      {children.slice(0, atOnce)}
      <Later>{children.slice(atOnce)}</Later>
    </Stack>
  );
}

const PAGE = 20;

type SearchableListProps<Row> = {
  rows: readonly Row[];
  /** What a row can be found by. */
  wordsOf: (row: Row) => string;
  children: (row: Row) => ReactNode;
};

/**
 * Years fill a list with more than anybody looks through: the rest comes when it is asked for, or by
 * its name.
 */
export function SearchableList<Row>({ rows, wordsOf, children }: SearchableListProps<Row>) {
  const { common, foodLibrary } = he;
  const [count, setCount] = useState(PAGE);
  const [query, setQuery] = useState('');
  const found = query.trim() ? findByName(rows, query, wordsOf) : rows;
  return (
    <Stack gap={space.lg}>
      {rows.length > PAGE || query ? (
        <TextField
          label={foodLibrary.findByName}
          placeholder={foodLibrary.findByName}
          value={query}
          onChangeText={setQuery}
        />
      ) : null}
      {found.length === 0 && query ? (
        <StateView state="empty" title={foodLibrary.noResults} />
      ) : null}
      <TopFirst>{found.slice(0, count).map(children)}</TopFirst>
      {count < found.length ? (
        <Button variant="ghost" label={common.more} onPress={() => setCount(count + PAGE)} />
      ) : null}
    </Stack>
  );
}
