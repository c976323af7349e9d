/*
 * Loads people and shows them in a form of date fields, a filterable picker, drop-downs and text
 * fields. TestSandbox shows a picture until the fetch has given the users, and only then mounts
 * SampleForm, which holds the selections. The three date fields share one date and the two
 * drop-downs share one selected user, so a change made in one shows in the others, while the
 * filterable picker keeps a selection of its own.
 */
import { useEffect, useMemo, useState } from 'react';
import { Image, KeyboardAvoidingView, ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { ThemedTextField } from '@/components/platform/themed/ThemedTextField';
import { defaultPromiseHandler } from '@/core/zucore';
import { capitalize, fetchPeople, type Person, samplePicture } from '@/testscreens/shared/samples';
import { common } from '@/testscreens/shared/styles';
import { ChoiceField } from './ChoiceField';
import { DateField } from './DateTimeSelector';
import { FilterablePicker, type PickerOption } from './FilterablePicker';

type User = Partial<Pick<Person, 'name'>>;

/** A form of pickers, drop-downs and text fields over ten sample people. */
export function TestSandbox() {
  // Undefined means still loading; an empty array would already show the form.
  const [users, setUsers] = useState<User[]>();
  // The void makes the effect return undefined, because React takes a returned value for a cleanup
  // function. With no dependencies, the fetch runs on mounting only.
  useEffect(() => void defaultPromiseHandler(fetchUserData().then(setUsers)), []);

  if (!users)
    return (
      <View style={styles.sandboxLoading}>
        <Image source={{ uri: samplePicture('SlowReport') }} resizeMode="contain" style={styles.sandboxLoadingImage} />
      </View>
    );

  return (
    <SafeAreaView style={common.fill}>
      <Text>Status Bar Here</Text>
      <KeyboardAvoidingView behavior="padding" style={common.fill}>
        <SampleForm users={users} />
      </KeyboardAvoidingView>
      <Text>Activity Bar Here</Text>
    </SafeAreaView>
  );
}

function SampleForm({ users }: { users: User[] }) {
  // FilterablePicker compares its options by identity, so the memo spares it a redraw whenever
  // another field changes.
  const userData = useMemo(() => extractUserData(users), [users]);
  const [selectedUserPicker, setSelectedUserPicker] = useState<PickerOption>();
  const [selectedUser, setSelectedUser] = useState<User>();
  const [selectedDate, setSelectedDate] = useState(() => new Date());

  const date = { selectedDate, onValueChanged: setSelectedDate };
  const user = {
    placeholder: 'Select a user...',
    selectedItem: selectedUser,
    textOf: getDisplayName,
    onChoose: setSelectedUser,
  };
  // One element used in three places still gives three separate fields, each with its own state.
  const textField = <ThemedTextField placeholder="Text Field" />;
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sandboxForm}>
      <DateField {...date} labelText="Select a Date" mode="date" />
      <FilterablePicker
        isFilterable
        hasLabel
        label="Select a user..."
        options={userData}
        selectedValue={selectedUserPicker}
        pickerChange={setSelectedUserPicker}
      />
      <ChoiceField<User> {...user} labelText="Drop Down List" items={users} />
      <ChoiceField<User> {...user} labelText="Drop Down List with no options" items={[]} />
      {textField}
      <DateField {...date} labelText="Select a Date and Time" mode="datetime" displayFormat="yyyy-MM-dd - HH:mm ss a" />
      {textField}
      {textField}
      <DateField {...date} labelText="Select a Time" mode="time" />
    </ScrollView>
  );
}

const fetchUserData = () => fetchPeople(1, 10);

/**
 * The index serves as the value, which suits the picker's comparison by number: the second user,
 * with the last name "Smith", gets the key "1-Smith" and the value 1. Users without a name share
 * the key "noKey" and are told apart by the position that the picker puts in front of it.
 */
const extractUserData = (users: User[]) =>
  users.map(({ name }, value): PickerOption =>
    name
      ? { key: `${value}-${name.last}`, label: <Text>{getDisplayName({ name })}</Text>, value }
      : { key: 'noKey', label: 'Name', value },
  );

/**
 * A user without a name can still be chosen in a drop-down, under "Unknown User".
 */
const getDisplayName = ({ name }: User) =>
  name ? [name.title, name.first, name.last].map(capitalize).join(' ') : 'Unknown User';

const styles = StyleSheet.create({
  sandboxForm: { padding: 13, gap: 13 },
  sandboxLoading: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
    opacity: 0.7,
  },
  sandboxLoadingImage: { width: 300, height: 400 },
});
